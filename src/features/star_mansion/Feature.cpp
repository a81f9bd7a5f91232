// The star mansion and the treasure hunt.
#include "ui/Feature.h"

#include "app/start/SessionEnd.h"
#include "features/star_mansion/LogicPlayerLot.h"
#include "features/star_mansion/boss/PanelLotBuff.h"
#include "features/star_mansion/boss/PanelLotMem.h"
#include "features/star_mansion/mansion/SceneStarMansion.h"
#include "features/star_mansion/treasure/PanelKMBox.h"
#include "features/star_mansion/treasure/PanelKMPanning.h"
#include "features/star_mansion/treasure/PanelKMSelectCard.h"
#include "features/star_mansion/treasure/PanelKingBuff.h"
#include "features/star_mansion/treasure/PanelKingChapter.h"
#include "features/star_mansion/treasure/SceneKingRiches.h"

namespace game {

// Adds the screens of both features and a step for the end of the session. That step calls
// `Destroy` and not `Finish`, so the boss view goes without running the callback its opener left.
// If `Alive` finds no `LogicPlayerLot`, the step does nothing.
void AddStarMansionFeature(const Feature& feature) {
  feature.screens.Add<SceneStarMansion, PanelLotBuff, PanelLotMem>();
  feature.screens.Add<SceneKingRiches, PanelKingChapter, PanelKingBuff, PanelKMSelectCard,
                      PanelKMBox, PanelKMPanning>();
  Service<SessionEnd>().Set(EndStep::StarBossBattle, [] {
    if (auto* starBoss = Alive<LogicPlayerLot>()) starBoss->Destroy();
  });
}

}  // namespace game
