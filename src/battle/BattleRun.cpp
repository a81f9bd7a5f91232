/*
 * Ties a feature's hooks to the events of LogicPlayer and starts its battle. The listening begins
 * before Play, so that events raised during the start reach the hooks too, and it ends when the
 * battle stops.
 */
#include "battle/BattleRun.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "battle/screens/results/PanelPveLost.h"
#include "battle/screens/results/PanelPveWin.h"

namespace game {

void BattleRun::Start(PlayerData battle, Hooks hooks) {
  if (LogicPlayer::player()) return;
  following.Clear();  // a battle that was dropped has not told of its end
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  const auto follow = [this](auto& event, auto& hook) {
    if (hook) following.On(event, std::move(hook));
  };
  // Registered ahead of the `closed` hook: a clearing after that hook could also wipe the
  // listeners of a battle which the hook starts.
  following.On(logic.onStopped, [this] { following.Clear(); });
  follow(logic.onOver, hooks.over);
  follow(logic.onBreak, hooks.broken);
  follow(logic.onBackInFormation, hooks.left);
  follow(logic.onSetFormationFinish, hooks.edited);
  follow(logic.onReadyFaild, hooks.refused);
  follow(logic.onStartFight, hooks.started);
  follow(logic.onStopped, hooks.closed);
  logic.Play(std::move(battle));
}

void BattleRun::ShowResult(bool won, int stageId,
                           std::function<void(const BattleEnd&, bool again)> onWin) {
  if (won) {
    // The stars come from the battle on the screen, so this has to run before that battle is
    // stopped.
    Open<PanelPveWin>(stageId, LogicPlayer::player()->GetStar()).onWin = std::move(onWin);
  } else {
    Open<PanelPveLost>();
  }
}

}  // namespace game
