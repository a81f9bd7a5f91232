// Line-ups and the fight.
#include "ui/Feature.h"

#include "app/start/SessionEnd.h"
#include "battle/LogicCorps.h"
#include "battle/LogicPlayer.h"
#include "battle/field/Battlefield2D.h"
#include "battle/screens/formation/PanelGeneralFriendInFormation.h"
#include "battle/screens/formation/PanelGoddess.h"
#include "battle/screens/formation/PanelHelper.h"
#include "battle/screens/formation/PanelLeader.h"
#include "battle/screens/hud/ChangeMeshes.h"
#include "battle/screens/hud/PanelPlayerPause.h"
#include "battle/screens/hud/UIFighting.h"
#include "battle/screens/results/PanelBossBattleEnd.h"
#include "battle/screens/results/PanelPveLost.h"
#include "battle/screens/results/PanelPveWin.h"
#include "battle/screens/results/PanelStatistics.h"
#include "battle/screens/results/SportPanels.h"

namespace game {

// Hands over the battle's dialogs and view types, and its work at three moments: preloading,
// entering the game and the end of a session.
void AddBattleFeature(const Feature& feature) {
  feature.screens.Add<PanelLeader, PanelHelper, PanelGoddess, PanelGeneralFriendInFormation>();
  feature.screens.Add<PanelPlayerPause, PanelPveWin, PanelPveLost, PanelSportWin, PanelSportLost,
                      PanelBossBattleEnd, PanelStatistics>();

  Battlefield2D::AddTypes(feature.types);
  // The text repeats the class name by hand, so renaming a class does not change it.
  feature.types.Add<FightTopBar>("FightTopBar");
  feature.types.Add<BallRowView>("BallRowView");
  feature.types.Add<NextSkillBall>("NextSkillBall");
  feature.types.Add<ComboSkillDetails>("ComboSkillDetails");
  feature.types.Add<ComboCounter>("ComboCounter");
  feature.types.Add<GoddessGauge>("GoddessGauge");
  feature.types.Add<BossStatus>("BossStatus");
  feature.types.Add<ChangeMeshes>("ChangeMeshes");

  // LogicCorps raises this event when a reply adds a line-up to the list, not when it refreshes
  // one that is already there.
  feature.preload.Set<LogicCorps>(PreloadStep::Corps, &LogicCorps::onRefreshCorpsPveFinish,
                                  [](LogicCorps& corps) { corps.RefreshCorpsPve(); });
  // Init weighs the stored speed and auto choice against the player's unlocks.
  feature.entrance.Set(EnterStep::Battle, [] { GetLogic<LogicPlayer>().Init(); });
  // Drop raises no onStopped, unlike Stop, so at a logout LogicCorps sends no request to bring a
  // cut line-up back. Without a living LogicPlayer there is nothing to end.
  Service<SessionEnd>().Set(EndStep::Battle, [] {
    if (auto* battle = Alive<LogicPlayer>()) battle->Drop();
  });
}

}  // namespace game
