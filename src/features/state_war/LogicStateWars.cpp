/*
 * Leads the player into the state war and out again, and reports his battles to its server.
 * SceneTostatewar gets the address from the game server, AskIfFirst points StateWarServer at it
 * and announces the player's zone, and the answer opens the map. Between asking and answer
 * isEntering is set, and TakeTrouble uses it with the current scene to decide whether a network
 * failure is shown or only logged.
 */
#include "features/state_war/LogicStateWars.h"

#include "app/start/AppData.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "features/social/model/ChatModel.h"
#include "net/chat/StateWarChatServer.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/StateWar.pb.h"
#include "ui/Toolkit.h"
#include "ui/dialogs/PanelNetworkAnomaly.h"

namespace game {
namespace {

constexpr TextId kWarIsClosed{3657}, kWarIsOutOfReach{29001};

bool IsOnTheMap() { return CurrentScene() == SceneType::SceneStateWar; }

PBCountry::Reqendwar_Pb ReportOf(const Player& battle) {
  PBCountry::Reqendwar_Pb report;
  report.set_id(battle.playerData.bestKingAtkUid);
  // Both servers have the same record, each in a class of its own.
  report.mutable_endwar_pb()->ParseFromString(battle.GetEndwar_pb().SerializeAsString());
  return report;
}

}  // namespace

PBCountry::Reqgetusermain_Pb OwnZone() {
  PBCountry::Reqgetusermain_Pb zone;
  zone.set_sname(AppData::Get().zoneSName);
  zone.set_pname(AppData::Get().gmChannel);
  return zone;
}

LogicStateWars::LogicStateWars()
    : link(this, StateWarChatServer::GetInstance(), [this] { war.Send(WarMsg::Reqgetchatconfig); }),
      privateSender(this, StateWarChatServer::GetInstance(), link,
                    GetModel<ChatModel>().stateWarTalks) {
  HearReports();
  HearChat();
}

void LogicStateWars::HearReports() {
  On(StateWarServer::GetInstance().onNetworkAnomaly,
     [this](const std::string& trouble) { TakeTrouble(trouble); });
  // Ends the entering phase apart from the handler in AskIfFirst, so that later trouble is judged
  // by the scene alone.
  war.OnAny(WarMsg::Resisfirstadd, [this] { isEntering = false; });
  war.On(WarMsg::ResstopPage, [] {
    Warn(kWarIsClosed);
    // The notice can arrive away from the map, and then the player stays where he is.
    if (IsOnTheMap()) SwitchTo(SceneType::SceneHome);
  });
  war.On(WarMsg::Reserror_Pb, [](const PBCountry::Reserror_Pb& error) {
    if (AppData::Get().debugMode) Warn(error.reportmsg());
  });
  war.On(WarMsg::Resreport_Pb, [](const PBCountry::Resreport_Pb& report) {
    Log::Warn(Format("resreport->id:{0},reportMsg:{1}resreport.serial:{2}", report.id(),
                     report.reportmsg(), report.serial()));
    // A report whose text is a number is shown as the tip of that number, filled with its
    // arguments; other text is only logged.
    const auto key = ParseInt(report.reportmsg());
    if (key) GetLogic<LogicTips>().ShowReport(*key, {report.args().begin(), report.args().end()});
  });
}

/// The login is the game server's, and outlasts this one. Away from the map only the chat still
/// asks here, and tries again by itself.
void LogicStateWars::TakeTrouble(const std::string& trouble) {
  if (!isEntering && !IsOnTheMap()) return Log::Warn(trouble);
  // The scene is checked again when he retreats, as it may have changed while the dialog was open.
  // If he was still entering, he simply stays where he is.
  const auto leave = [] {
    if (IsOnTheMap()) GetLogic<LogicStateWars>().ExitStateWar();
  };
  Open<PanelNetworkAnomaly>(trouble, PanelNetworkAnomaly::Retreat{Text(kWarIsOutOfReach), leave});
}

void LogicStateWars::SceneTostatewar() {
  server.Ask(Msg::Reqcountryurl_Pb, [this, from = CurrentScene()](const Rescountryurl_Pb& reply) {
    // The answer may come late. If the scene has changed since the request, or a battle is
    // running, it is dropped rather than pulling him away.
    const bool hasGoneElsewhere = CurrentScene() != from || LogicPlayer::player();
    if (!hasGoneElsewhere) AskIfFirst(reply.url());
  });
}

void LogicStateWars::AskIfFirst(const std::string& url) {
  // The address must be set before the request below, which goes to that server.
  StateWarServer::GetInstance().url = url;
  isEntering = true;
  war.Ask(WarMsg::Reqisfirstadd, OwnZone(), [this](const PBCountry::Rescommon_Pb& isFirst) {
    hasEntered = true;
    // On the map already, the answer is raised as an event instead of loading the scene again;
    // from elsewhere it travels as the scene's argument.
    if (IsOnTheMap()) return onEntered.Raise(isFirst.is_ok() == 1);
    SwitchTo(SceneType::SceneStateWar, isFirst.is_ok());
  });
}

void LogicStateWars::ExitStateWar() {
  // Gold and coin are asked anew from the game server, not from the war's server.
  server.Send(Msg::Requsercurgold_Pb);
  server.Send(Msg::Requsercurcoin_Pb);
  SwitchTo(SceneType::SceneHome);
}

void LogicStateWars::EndWar() {
  // Without a current battle there is no record to send, so nothing happens.
  if (const auto battle = LogicPlayer::player()) war.Send(WarMsg::Reqendwar_Pb, ReportOf(*battle));
}

void LogicStateWars::EndWarJZ() {
  if (const auto battle = LogicPlayer::player()) {
    // The same record as in EndWar, sent under a different message.
    war.Send(WarMsg::Reqbattleendwar_Pb, ReportOf(*battle));
  }
}

}  // namespace game
