/*
 * Resumes the fight or abandons it. Giving up goes through QuitPlayer, which first asks for
 * confirmation if the kind of battle has a question for it, and ends in EndPlayer, which closes
 * the panel and breaks off the battle.
 */
#include "battle/screens/hud/PanelPlayerPause.h"

#include "app/text/ButtonTexts.h"
#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/screens/Player.h"
#include "battle/screens/hud/UIFighting.h"
#include "engine/base/WhileAlive.h"
#include "login/model/SDKInterface.h"

namespace game {

void PanelPlayerPause::OnInitDone() {
  OnButton("BtnExit", [this] { QuitPlayer(); });
  OnButton("BtnRestart", [this] {
    const Ref<Player> battle = LogicPlayer::player();
    if (battle && battle->uiFighting) battle->uiFighting->SetPause(false);
    Close();
  });
}

void PanelPlayerPause::QuitPlayer() {
  const Ref<Player> battle = LogicPlayer::player();
  if (!battle) return Close();
  const auto& question = battle->playerData.kind().quitQuestion;
  if (!question) return EndPlayer();
  // The answer comes later, so the callback is tied to the life of this panel.
  const auto quit = WhileAlive(this, [this] { EndPlayer(); });
  PanelMgr::GetInstance().Alert(Text(*question), Text(kQuit), false, quit, {});
}

// Needs a battle to exist: QuitPlayer closes the panel and returns early when there is none.
void PanelPlayerPause::EndPlayer() {
  const PlayerData& battle = LogicPlayer::player()->playerData;
  if (battle.type == PlayerType::PveBattle)
    SDKInterface::GetInstance().OnWorldBossFailed(battle.bossId);
  Close();
  GetLogic<LogicPlayer>().Break();
}

}  // namespace game
