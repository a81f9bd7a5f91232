#include "battle/screens/results/PanelPveLost.h"

#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/screens/Player.h"

namespace game {

void PanelPveLost::OnInitDone() {
  OnButton("BtnChallenge", [this] { Leave(true); });
  OnButton("BtnReturn", [this] { Leave(false); });
  On(tweenPosition->onFinished, [this] {
    buttons->SetActive(true);
    LayOutAgain(*buttons);
  });
}

void PanelPveLost::Settle(Player& battle, const Args&) {
  btnChallenge->SetActive(battle.playerData.kind().againAfterLoss);
  // Only the treasure hunt keeps the wounds of a lost fight.
  if (battle.playerData.type == PlayerType::KingRiches) ReportEnd(0, [](const BattleEnd*) {});
}

void PanelPveLost::Leave(bool fightsAgain) {
  std::optional<PlayerData> again;
  if (const Ref<Player> battle = LogicPlayer::player(); battle && fightsAgain) {
    again = battle->playerData.Clone();
    again->pveTalk = false;
  }
  if (lostCallBack) RunHook(lostCallBack);
  EndPlayer(std::move(again));
}

}  // namespace game
