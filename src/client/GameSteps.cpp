/*
 * Gives scripted plays the steps "enter", "open" and "link". Entering clears what is on show,
 * packs the tables, logs in at the local world's server, asks for the player's data and switches
 * to the home scene. Opening looks a name up among scenes and panels. Steps that cannot go on
 * throw PlayFailure, such as for a missing reply or an unknown screen.
 */
#include "client/GameSteps.h"

#include "app/Toolkit.h"
#include "app/assets/Bundle.h"
#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "engine/play/Play.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Resources.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "player/LogicCardNEquip.h"
#include "player/LogicNotice.h"
#include "player/LogicUser.h"
#include "player/LogicWarehouse.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/LogicController.h"
#include "ui/common/Screens.h"
#include "world/LocalWorld.h"

namespace game {
namespace {

constexpr double kPatience = 30;

// Makes a request look like a plain call: the callback stores the reply, while play.Until waits
// for it to be there. If patience runs out first, the play fails with the id of the request.
template <class Body, class Reply>
Reply Ask(Play& play, RequestId<GameServer, Body, Reply> request, const Body& body) {
  Owner asker;
  ServerLink server{&asker};
  std::optional<Reply> got;
  server.Ask(request, body, [&](const Reply& reply) { got = reply; });
  if (!play.Until([&] { return got.has_value(); }, kPatience)) {
    throw PlayFailure(Format("there was no answer to {0}", request.id));
  }
  return *got;
}

/// What shows now makes room, and the tables are there as after a download.
void LeaveTheRoadIn() {
  PanelMgr::GetInstance().Reset();
  SceneMgr::GetInstance().Reset();
  if (!Bundle::PackAll(Resources::Folder() + "/../world/tables", Folders::Bundles())) {
    throw PlayFailure("cannot write to " + Folders::Bundles());
  }
  BeginTips();
}

/// As a guest with a new role.
void LogIn(Play& play) {
  // One name serves as the device in the first two requests and as the account in the third. The
  // requests build on each other, so each is answered before the next goes out: the guest login
  // gives the session id, the activation makes the role, and the login gives the uid, the verfy
  // value and the server's time.
  constexpr const char* kDevice = "play";
  AppData& app = AppData::Get();
  Reqnotuserlogin_Pb zone;
  zone.set_mac(kDevice);
  zone.set_sid("s1");
  app.sess_id = Ask(play, Msg::Reqnotuserlogin_Pb, zone).sess_id();
  Reqactivation_Pb role;
  role.set_name("龙战于野");
  role.set_country(2);
  role.set_from("");
  role.set_mac(kDevice);
  role.set_channel("");
  Ask(play, Msg::Reqactivation_Pb, role);
  Reqlogin_Pb login;
  login.set_account(kDevice);
  const auto entered = Ask(play, Msg::Reqlogin_Pb, login);
  app.uid = entered.uid();
  app.verfy = entered.verfiy();
  Service<TimeMgr>().SetServerTime(entered.server_time());
}

void Enter(Play& play, const LocalWorld& world) {
  LeaveTheRoadIn();
  // The address must be set before LogIn, whose requests go to this server.
  GameServer::GetInstance().url = world.GameUrl();
  LogIn(play);
  GetLogic<LogicUser>().ReqUserMain();
  GetLogic<LogicUser>().ReqForgeLv();
  GetLogic<LogicUser>().ReqUserPrivilege();
  GetLogic<LogicNotice>().ReqSystemNotice(false);
  GetLogic<LogicCardNEquip>().ReqNewEquip();
  GetLogic<LogicWarehouse>().RefreshPropWarehouse();
  // The requests above are not awaited one by one; a level above 0 is taken as the sign that the
  // player's data has arrived.
  play.Until([] { return GetModel<UserModel>().lv > 0; }, kPatience);
  SwitchTo(SceneType::SceneHome);
}

template <class Name>
std::optional<Name> Named(const std::vector<Name>& names, const std::string& wanted) {
  const auto found = std::ranges::find_if(names, [&](Name name) { return NameOf(name) == wanted; });
  return found == names.end() ? std::nullopt : std::optional(*found);
}

void OpenScreen(PlayLine& line) {
  const std::string name = line.Word();
  // The second word may be left out; the screen then gets empty arguments.
  const Args args = line.IsOver() ? Args() : Args(line.Word());
  // Scenes are searched before panels, so a name that both had would open the scene.
  if (const auto scene = Named(AllSceneTypes(), name)) {
    SceneMgr::GetInstance().SwitchingScene(*scene, args);
  } else if (const auto panel = Named(AllPanelNames(), name)) {
    PanelMgr::GetInstance().ShowPanel(*panel, args);
  } else {
    throw PlayFailure("there is no screen " + name);
  }
}

}  // namespace

void AddGameSteps(Play& play, const LocalWorld& world) {
  // The step keeps references to play and world, so the world must live for as long as the play
  // can run its steps.
  play.AddStep("enter", [&](PlayLine&) { Enter(play, world); });
  play.AddStep("open", OpenScreen);
  play.AddStep("link",
               [](PlayLine& line) { GetLogic<LogicController>().ExecuteController(line.Word()); });
}

}  // namespace game
