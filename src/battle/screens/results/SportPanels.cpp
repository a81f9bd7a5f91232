/*
 * Reports the end of an arena challenge and offers the player what comes next. Both dialogs send
 * the request that ArenaResult builds. The winner's keeps its button shut until the reply has
 * come, then shows rank and spoils and passes both messages to onWin on leaving. The loser's does
 * not wait, and its buttons lead to other scenes.
 */
#include "battle/screens/results/SportPanels.h"

#include "app/log/Debugger.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/screens/Player.h"
#include "net/ToItems.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Guild.pb.h"
#include "player/model/Unlock.h"

namespace game {
namespace {

Reqendsports_Pb ArenaResult(const Player& battle, const Args& args) {
  Reqendsports_Pb request;
  if (args.Has(0)) {
    request.set_id(args.Text(0));
  } else {
    Debugger::LogError("未传入敌方唯一ID");
  }
  *request.mutable_endwar_pb() = battle.GetEndwar_pb();
  Debugger::Log("req_sport_Pb.id =" + request.id());
  return request;
}

struct WayToGrow {
  const char* button;
  std::optional<UnlockId> unlock;
  SceneType scene;
  bool takesLeader = false;
  std::optional<int> page = {};
};

constexpr int kStonePage = 3, kEquipmentPage = 4;
// The button handlers keep references to these rows, so the table has to outlive the dialog. The
// arguments follow from the row: BtnMosaic passes the leader card and 3, BtnArray passes none.
constexpr WayToGrow kWaysToGrow[] = {
    {"BtnSynthetic", UnlockId::CardCompose, SceneType::SceneComposition, true},
    {"BtnStrengthening", UnlockId::CardEquip, SceneType::SceneCardInfo, true, kEquipmentPage},
    {"BtnMosaic", UnlockId::CardStone, SceneType::SceneCardInfo, true, kStonePage},
    {"BtnArray", {}, SceneType::SceneLuckyCard},
};

}  // namespace

void PanelSportWin::OnInitDone() {
  OnSettled("BtnReturn", [this] {
    // This comes before EndPlayer, which closes the dialog that holds the hook and the answer.
    if (onWin && end)
      RunHook([this] { onWin(end->Asked<Reqendsports_Pb>(), *end->As<Resendsports_Pb>()); });
    EndPlayer();
  });
}

void PanelSportWin::Settle(Player& battle, const Args& args) {
  awaitsReply = true;
  server.OnAny(Msg::Resendsports_Pb,
               [this](auto* reply, const Answer& answer) { TakeEnd(reply, answer); });
  server.Send(Msg::Reqendsports_Pb, ArenaResult(battle, args));
}

void PanelSportWin::TakeEnd(const Resendsports_Pb* reply, const Answer& answer) {
  // Without a reply there is no rank to show, so the battle ends at once and onWin is not called.
  if (!reply) return EndPlayer();
  end = answer;
  awaitsReply = false;
  const Items items = ToItems(reply->sgetitem());
  newLabel->SetText(reply->rank());
  ShowFigureOver(*figure, rewards, items);
  CreditExperience(items);
}

void PanelSportLost::OnInitDone() {
  OnButton("BtnReturn", [this] { EndPlayer(); });
  for (const WayToGrow& way : kWaysToGrow) {
    OnButton(way.button, [this, &way] {
      // Checked first, so that a way still locked leaves the dialog open.
      if (way.unlock && !CheckUnlock(*way.unlock, true)) return;
      Args args;
      if (way.takesLeader) args.Add(leaderCard);
      if (way.page) args.Add(*way.page);
      EndPlayer();
      SceneMgr::GetInstance().SwitchingScene(way.scene, args);
    });
  }
}

void PanelSportLost::Settle(Player& battle, const Args& args) {
  if (const auto& corps = battle.playerData.corpsModel) leaderCard = corps->leaderCard;
  server.Send(Msg::Reqendsports_Pb, ArenaResult(battle, args));
}

}  // namespace game
