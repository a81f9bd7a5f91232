#include "login/zones/PanelServerLogin.h"

#include <array>

#include "app/start/AppData.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Login.pb.h"
#include "net/web/AskWeb.h"
#include "ui/PanelMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kMaintained{1108};
constexpr TextId kNoReply{1109};
constexpr TextId kNoServers{1110};
constexpr TextId kNoZone{1111};
constexpr TextId<2> kNoticeWithLink{1112};

struct StatusLook {
  TextId<> text;
  Color color;
};
/// The looks of the statuses from 1 on.
constexpr std::array<StatusLook, 5> kStatusLooks{{
    {TextId{1104}, {1, 0, 0, 1}},
    {TextId{1105}, {1, 1, 1, 1}},
    {TextId{1106}, {0.5f, 0.5f, 0.5f, 1}},
    {TextId{1107}, {1, 215 / 255.0f, 0, 1}},
    {TextId{1135}, {0, 1, 0, 1}},
}};

}  // namespace

void PanelServerLogin::SetServerStatus(Label& label, int status) {
  if (status < 1 || status > int(kStatusLooks.size())) return;
  const StatusLook& look = kStatusLooks[size_t(status - 1)];
  label.SetText(Text(look.text));
  label.SetColor(look.color);
}

void PanelServerLogin::OnInitDone() {
  btnLoginInner->SetActive(false);
  serverName->SetText("");
  serverStatus->SetText("");
  notice->SetActive(false);
  OnButton("BtnSelect", [this] {
    if (!zone) return;
    Open(PanelName::PanelServerList, zone);
    Close();
  });
  OnButton("BtnLogin", [this] { Login(false); });
  OnButton("BtnLoginInner", [this] { Login(true); });
  OnButton("BtnLogout", [this] {
    Close();
    SDKInterface::GetInstance().Logout(false);
  });
  for (const auto reply : {Msg::Respassportlogin, Msg::Resnotuserlogin_Pb}) {
    server.OnAny(reply, [this](const Respassportlogin_Pb* answer) { TakeLogin(answer); });
  }
}

void PanelServerLogin::OnSetArgs(const Args& args) {
  zone = args.Get<const Server>(0);
  if (zone) return UpdateServer();
  Start([this] { return ReqGetLastLogin(); });
}

Routine PanelServerLogin::ReqGetLastLogin() {
  const AppData& app = AppData::Get();
  const auto answer =
      co_await AskWeb(Format("{0}?c=Api_Servers&a=getLastLogin&channel={1}&account={2}&version={3}"
                             "&v=json",
                             app.gmUrl, app.gmChannel, app.channelUidChecked, app.gmVersion),
                      {.failed = kNoServers,
                       .empty = kNoServers,
                       .logged = "拉取服务器登录信息失败，请检查网络后重新登录！({0})"});
  ResGetLastLogin last = answer ? ResGetLastLogin::Read(*answer) : ResGetLastLogin();
  if (answer && !last.server) Warn(kNoServers);
  if (last.server) zone = std::make_shared<const Server>(std::move(*last.server));
  AppData::Get().inner = last.inner;
  UpdateServer();
  if (zone && last.stop_notice) SetNotice(*last.stop_notice);
}

void PanelServerLogin::UpdateServer() {
  btnLoginInner->SetActive(zone && AppData::Get().inner && zone->status != Server::Maintained);
  serverName->SetText(zone ? zone->name : Text(kNoZone));
  serverStatus->GetObject().SetActive(zone != nullptr);
  if (zone) SetServerStatus(*serverStatus, zone->status);
}

void PanelServerLogin::SetNotice(const StopNotice& news) {
  if (!news.IsDue(Time().DeviceTime())) return;
  notice->SetActive(true);
  noticeTitle->SetText(news.title);
  noticeContent->SetText(news.url.empty() ? news.content
                                          : Text(kNoticeWithLink, news.content, news.url));
  noticeView->Remeasure();
}

// --- The login

void PanelServerLogin::Login(bool inner) {
  if (!zone) return;
  if (zone->status == Server::Maintained) return Warn(kMaintained);
  AppData& app = AppData::Get();
  app.innerLogin = inner;
  app.zoneId = std::to_string(zone->id);
  app.zoneSName = zone->sname;
  app.zoneName = zone->name;
  app.zoneUrl = zone->url;
  GameServer::GetInstance().url = zone->url;
  ReqLogin();
}

void PanelServerLogin::ReqLogin() {
  const AppData& app = AppData::Get();
  if (app.GuestLogined()) {
    Reqnotuserlogin_Pb guest;
    guest.set_mac(app.channelUidChecked);
    guest.set_sid(app.zoneSName);
    return server.Send(Msg::Reqnotuserlogin_Pb, guest);
  }
  Reqpassportlogin_Pb account;
  account.set_act(app.channelUidChecked);
  account.set_pwd(app.channelTokenChecked);
  account.set_sid(app.zoneSName);
  server.Send(Msg::Reqpassportlogin, account);
}

void PanelServerLogin::TakeLogin(const Respassportlogin_Pb* reply) {
  if (!reply) return Warn(kNoReply);
  if (reply->status() != 1) return Warn(reply->msg());
  AppData::Get().sess_id = reply->sess_id();
  Open(PanelName::PanelReadyGo, false);
  Close();
}

}  // namespace game
