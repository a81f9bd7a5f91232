#include "client/play/Enter.h"

#include "app/assets/Bundle.h"
#include "app/device/Identity.h"
#include "app/start/AppData.h"
#include "app/start/SystemSetting.h"
#include "app/start/USceneMain.h"
#include "client/play/Stage.h"
#include "engine/play/Play.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "ui/Entrance.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/CommonScreens.h"
#include "world/LocalWorld.h"

namespace game {
namespace {

void Await(Play& play, const std::function<bool()>& test, const std::string& otherwise) {
  if (!play.Until(test, Play::kPatience)) throw PlayFailure(otherwise);
}

template <class Body, class Reply>
Reply AwaitReply(Play& play, RequestId<GameServer, Body, Reply> request, const Body& body) {
  Owner asker;
  ServerLink server{&asker};
  std::optional<Reply> got;
  server.Ask(request, body, [&](const Reply& reply) { got = reply; });
  Await(
      play, [&] { return got.has_value(); }, "there was no answer to " + body.GetTypeName());
  return *got;
}

void LogOut(Play& play) {
  USceneMain::Instance()->ResetLogin(false);
  Await(
      play, [] { return !IsInGame(); }, "the logout does not end");
}

/// Leaves the client as the first screens would: with its tables, settings and toasts.
void SkipTheRoadIn() {
  PanelMgr::GetInstance().Reset();
  SceneMgr::GetInstance().Reset();
  if (!Bundle::CopyPacked(Folders::Bundles())) {
    throw PlayFailure("cannot write to " + Folders::Bundles());
  }
  SystemSetting::Get().GetSystemSet();
  BeginTips();
}

struct StartZone {
  std::string_view start;
  int number;
  const char* name;
};
constexpr StartZone kStartZones[] = {
    {"newcomer", 1, "桃园结义"}, {"veteran", 2, "虎牢雄关·老将"}, {"", 3, "煮酒论英雄"}};

void LogInAsGuest(Play& play, const LocalWorld& world, const StartZone& zone) {
  AppData& app = AppData::Get();
  app.channelAccount = app.channelUid = app.channelUidChecked = PhysicalNetworkInterface::Mac();
  app.zoneId = std::to_string(zone.number);
  app.zoneSName = "s" + app.zoneId;
  app.zoneName = zone.name;
  app.zoneUrl = GameServer::GetInstance().url = world.GameUrl();
  SDKInterface& channel = SDKInterface::GetInstance();
  channel.inited = channel.logined = true;

  Reqnotuserlogin_Pb guest;
  guest.set_mac(app.channelUidChecked);
  guest.set_sid(app.zoneSName);
  app.sess_id = AwaitReply(play, Msg::Reqnotuserlogin_Pb, guest).sess_id();
}

bool HasRole(Play& play) {
  Reqperson_Pb question;
  question.set_account(AppData::Get().channelUidChecked);
  return !AwaitReply(play, Msg::Reqperson_Pb, question).person().empty();
}

void CreateRole(Play& play, int country) {
  const AppData& app = AppData::Get();
  Reqactivation_Pb role;
  role.set_name("龙战于野");
  role.set_country(country);
  role.set_from(app.bundleId);
  role.set_mac(app.channelUidChecked);
  role.set_channel(app.gmChannel);
  if (AwaitReply(play, Msg::Reqactivation_Pb, role).is_ok() != 1) {
    throw PlayFailure("the world refuses the new role");
  }
}

void RunEntrance(Play& play) {
  PanelMgr& dialogs = PanelMgr::GetInstance();
  Open(PanelName::PanelReadyGo, false);
  Await(
      play, [&] { return !dialogs.GetPanelExist(PanelName::PanelReadyGo); },
      "the preload does not end");
  AwaitCalm(play);
  if (Entrance::Get().isGuideRunning()) return;
  for (const Ref<PanelBase>& dialog : dialogs.GetOpenedPanels()) {
    if (dialog) dialog->CloseImmediate();
  }
}

}  // namespace

void Enter(Play& play, LocalWorld& world, const PlayStart& start) {
  const auto zone = std::ranges::find(kStartZones, start.name, &StartZone::start);
  if (zone == std::end(kStartZones)) throw PlayFailure("there is no start " + start.name);
  if (IsInGame()) LogOut(play);
  SkipTheRoadIn();
  LogInAsGuest(play, world, *zone);
  if (!HasRole(play)) CreateRole(play, start.country);
  RunEntrance(play);
}

}  // namespace game
