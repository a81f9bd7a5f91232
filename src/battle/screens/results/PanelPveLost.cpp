#include "battle/screens/results/PanelPveLost.h"

#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/screens/Player.h"
#include "player/model/Unlock.h"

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
  ShowAdvice(battle.playerData);
  // Only the treasure hunt keeps the wounds of a lost fight.
  if (battle.playerData.type == PlayerType::KingRiches) ReportEnd(0, [](const BattleEnd*) {});
}

/// Shows only the advice that holds in this kind of battle.
void PanelPveLost::ShowAdvice(const PlayerData& battle) {
  const bool hasHelper = battle.allowSelectHelper() && CheckUnlock(UnlockId::FightHelp);
  advice->Find("Balls")->SetActive(!GetLogic<LogicPlayer>().IsAgainstPlayer());
  advice->Find("Helper")->SetActive(hasHelper);
  advice->Find("Growth")->SetActive(!hasHelper);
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
