#include "login/pay/LogicInternalPay.h"

#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/text/Encrypt.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/web/AskWeb.h"
#include "player/model/UserModel.h"
#include "ui/tips/Tips.h"

// Prepared payments and their tokens let others pay, so that only the outcome is logged.
namespace game {
namespace {

constexpr TextId kNoOrder{1233};
constexpr TextId kNoAlipay{1234};
constexpr TextId kNoWeChat{1235};
constexpr const char* kOwnPlatform = "rumbo";
constexpr const char* kSucceeded = "0";
constexpr const char* kGameOrder = "5";

std::string Accounts() { return AppData::Get().tlUrl + "/index.php"; }

/// Returns whether the platform has agreed.
bool IsGranted(const char* what, const std::optional<Json>& answer) {
  if (!answer) return false;
  Log::Write(Format("LogicInternalPay.{0}: {1}", what, answer->Text("msg")));
  return answer->Text("msg") == kSucceeded;
}

}  // namespace

bool LogicInternalPay::internalPay() const {
  return internalPayEnable && GetModel<UserModel>().vipExp > 0;
}

void LogicInternalPay::ReqInternalPay() {
  Start([this] { return PassportPayPlatform(); });
}

Routine LogicInternalPay::PassportPayPlatform() {
  const AppData& app = AppData::Get();
  const auto answer = co_await AskWeb(
      Format("{0}/regfrom/payplatform.php?p={1}", app.gmUrl, Encrypt::GetMD6(app.bundleId)));
  internalPayEnable =
      answer && answer->Text("status") == "1" && answer->Text("pay_platform") == kOwnPlatform;
}

Routine LogicInternalPay::PassportAddOrder(Purchase purchase, ResultBoolStr onResult) {
  const AppData& app = AppData::Get();
  const auto answer = co_await AskWeb({.address = Accounts(),
                                       .form = {{"c", "Mobile_App"},
                                                {"a", "addOrder"},
                                                {"v", "json"},
                                                {"s_id", app.zoneSName},
                                                {"p_id", kGameOrder},
                                                {"acc", app.channelUid},
                                                {"price", NumberText(purchase.price)},
                                                {"remark", purchase.remark}}},
                                      {.failed = kNoOrder, .empty = kNoOrder, .withReason = true});
  const bool granted = IsGranted("PassportAddOrder", answer);
  onResult(granted, granted ? answer->Text("order_id") : "");
}

Routine LogicInternalPay::PassportAlipayapp(std::string order, Purchase purchase,
                                            ResultBoolStr onResult) {
  const AppData& app = AppData::Get();
  const auto answer =
      co_await AskWeb({.address = Accounts(),
                       .form = {{"c", "Mobile_App"},
                                {"a", "alipayapp"},
                                {"v", "json"},
                                {"partner", ""},
                                {"seller_id", ""},
                                {"out_trade_no", order},
                                {"subject", purchase.name},
                                {"body", purchase.description},
                                {"total_fee", Format("{0:0.00}", purchase.price)},
                                {"notify_url", Format("{0}/{1}/pay.php", app.gmUrl, app.gmChannel)},
                                {"service", "mobile.securitypay.pay"},
                                {"payment_type", "1"},
                                {"_input_charset", "utf-8"}}},
                      {.failed = kNoAlipay, .empty = kNoAlipay, .withReason = true});
  const bool granted = IsGranted("PassportAlipayapp", answer);
  if (answer && !granted) Warn(answer->Text("msg"));
  onResult(granted, granted ? answer->Text("a_data") : "");
}

Routine LogicInternalPay::PassportXywxapp(std::string order, ResultBoolStrStr onResult) {
  const auto answer =
      co_await AskWeb(Format("{0}?c=Mobile_App&a=xywxapp&v=json&order_id={1}", Accounts(), order),
                      {.failed = kNoWeChat, .empty = kNoWeChat, .withReason = true});
  const bool granted = IsGranted("PassportXywxapp", answer);
  if (answer && !granted) Warn(answer->Text("msg"));
  onResult(granted, granted ? answer->Text("token_id") : "",
           granted ? answer->Text("services") : "");
}

}  // namespace game
