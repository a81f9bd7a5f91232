#include "login/accounts/LogicPassport.h"

#include <map>

#include "app/Toolkit.h"
#include "app/device/Identity.h"
#include "app/start/AppData.h"
#include "app/text/Encrypt.h"
#include "login/model/LoginTexts.h"
#include "login/model/PassportMgrModel.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Login.pb.h"
#include "net/web/AskWeb.h"
#include "player/model/UserHintModel.h"
#include "ui/PanelMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kBound{1163};
constexpr TextId kNotBound{1164};
constexpr TextId kBadName{1215};

/// The device's local time, as the account service checks it.
std::string TimeStamp() {
  const double now = Time().DeviceTime();
  return NumberText(now + Time().ZoneOffset(now));
}

/// Returns the name of an account without the blanks around it. A bar would end it in a request, so
/// a name with one is refused.
std::optional<std::string> NameIn(const std::string& typed) {
  if (typed.find('|') == typed.npos) return std::string(Trimmed(typed));
  Warn(kBadName);
  return {};
}

}  // namespace

/// One of the two things that the account service does.
struct LogicPassport::Request {
  const char* what;
  const char* content;             // account, password, time stamp
  TextId<> unreachable;            // the text when there is no connection
  std::map<int, TextId<>> whyNot;  // the texts of its refusals; any other number is silent
};

LogicPassport::LogicPassport() {
  server.OnAny(Msg::Respassportregister_Pb,
               [this](const Respassportlogin_Pb* reply, const Answer& answer) {
                 TakeBinding(reply, answer);
               });
}

Routine LogicPassport::PassportLogin(std::string account, std::string password, Result onResult) {
  static const Request login{"dologinserver",
                             "{0}|{1}|0|0|0|{2}",
                             TextId{1208},
                             {{-1, TextId{1210}},
                              {-2, TextId{1211}},
                              {-3, TextId{1212}},
                              {-4, TextId{1213}},
                              {-5, TextId{1214}},
                              {-6, kBadName},
                              {-7, TextId{1216}},
                              {-8, TextId{1106}},
                              {-9, TextId{1217}},
                              {-10, TextId{1218}},
                              {-11, TextId{1210}},
                              {-12, TextId{1219}}}};
  return Ask(login, std::move(account), std::move(password), std::move(onResult));
}

Routine LogicPassport::PassportRegister(std::string account, std::string password,
                                        Result onResult) {
  static const Request registration{"doregister",
                                    "{0}|{1}|{2}",
                                    TextId{1220},
                                    {{-1, TextId{1210}},
                                     {-2, TextId{1221}},
                                     {-3, TextId{1222}},
                                     {-4, TextId{1223}},
                                     {-5, TextId{1224}},
                                     {-6, TextId{1225}},
                                     {-7, TextId{1226}},
                                     {-8, TextId{1227}},
                                     {-9, TextId{1228}},
                                     {-10, TextId{1229}},
                                     {-11, TextId{1230}},
                                     {-12, TextId{1231}},
                                     {-13, TextId{1232}}}};
  const auto tellChannel = [onResult = std::move(onResult)](bool succeeded) {
    if (onResult) onResult(succeeded);
    if (succeeded) SDKInterface::GetInstance().OnPassportRegister();
  };
  return Ask(registration, std::move(account), std::move(password), tellChannel);
}

Routine LogicPassport::Ask(const Request& request, std::string typed, std::string password,
                           Result onResult) {
  const auto name = NameIn(typed);
  if (!name) {
    if (onResult) onResult(false);
    co_return;
  }
  const std::string& account = *name;
  const std::string content = Format(request.content, account, password, TimeStamp());
  const auto answer = co_await AskWeb(
      Format("{0}?c=api&a={1}&v=json&b={2}", AppData::Get().tlUrl, request.what,
             Encrypt::GetMD6(content)),
      {.failed = request.unreachable, .empty = kServerIsSilent, .withReason = true});
  const int ret = answer ? answer->Int("ret") : 0;
  if (ret == 1) {
    GetModel<PassportMgrModel>().AddPassport(account, password);
    AppData& app = AppData::Get();
    app.channelAccount = account;
    app.channelUid = answer->Text("uid");
    app.channelToken = answer->Text("token");
  } else if (const auto reason = request.whyNot.find(ret); reason != request.whyNot.end()) {
    Warn(reason->second);
  }
  if (onResult) onResult(ret == 1);
}

// --- A guest becomes the owner of an account

void LogicPassport::ReqBindingPassport(const std::string& account, const std::string& password,
                                       bool isNew) {
  const auto name = NameIn(account);
  if (!name) return;
  Reqpassportregister_Pb binding;
  binding.set_act(*name);
  binding.set_pwd(password);
  binding.set_is_new(isNew);
  server.Send(Msg::Reqpassportregister_Pb, binding);
}

void LogicPassport::TakeBinding(const Respassportlogin_Pb* reply, const Answer& answer) {
  if (!reply) return Warn(kNotBound);
  if (reply->status() != 1) return Warn(reply->msg());
  const auto& binding = answer.Asked<Reqpassportregister_Pb>();
  SDKInterface::GetInstance().OnPassportGuestBinding();
  PassportMgrModel& accounts = GetModel<PassportMgrModel>();
  accounts.DelPassport(PhysicalNetworkInterface::Mac());
  accounts.AddPassport(binding.act(), binding.pwd());
  AppData::Get().channelAccount = binding.act();
  AppData::Get().verfy = reply->sess_id();
  GetModel<UserHintModel>().UpdateHintUserHead();
  Done(kBound);
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelPassportBinding);
  Service<ModelMgr>().DestroyModel<PassportMgrModel>();
}

}  // namespace game
