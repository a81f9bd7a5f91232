// The campaign map, exploration and daily errands.
#include "ui/Feature.h"

#include "features/campaign_map/errands/LogicDaily.h"
#include "features/campaign_map/errands/SceneDaily.h"
#include "features/campaign_map/explore/ExploreDialogs.h"
#include "features/campaign_map/explore/SceneExplore.h"
#include "features/campaign_map/points/PanelBattlePointRandom.h"
#include "features/campaign_map/points/PanelBattlePointRelive.h"
#include "features/campaign_map/points/PanelBattleResult.h"
#include "features/campaign_map/points/PanelBattleWarCardSelect.h"
#include "features/campaign_map/run/SceneBattleMain.h"
#include "features/campaign_map/setup/SceneBattle.h"
#include "features/campaign_map/setup/SceneBattleSet.h"
#include "features/campaign_map/setup/SetUpDialogs.h"
#include "features/shared/growth/ProcessBarTween.h"

namespace game {

// Registers component types, screens and a preload step with the feature passed in. The types go
// in under literal strings, so renaming a class leaves its registered name as it was, and a new
// screen has to be added to one of the lists here.
void AddCampaignMapFeature(const Feature& feature) {
  feature.types.Add<ProcessBarTween>("ProcessBarTween");
  feature.types.Add<BoxBattleMap>("BoxBattleMap");
  feature.types.Add<BattleMapControl>("BattleMapControl");
  feature.screens
      .Add<SceneBattle, PanelDifficulty, SceneBattleSet, PanelSelectTeam, PanelBattleReward>();
  feature.screens.Add<SceneBattleMain, PanelBattlePointDialog, PanelBattlePointHelp,
                      PanelBattlePointQuit, PanelBattlePointRandom, PanelBattlePointRelive,
                      PanelBattleWarCardSelect, PanelBattleResult>();
  feature.screens.Add<SceneDaily, SceneExplore, PanelExploreInfo, PanelExploreReward>();
  // Pairs the request for the errands with the event that marks them as loaded.
  // `LogicDaily::Merge` raises that event for a list whose `is_new` is 1; a smaller update changes
  // the model without raising it.
  feature.preload.Set<LogicDaily>(PreloadStep::Daily, &LogicDaily::onGetDailyDataFinish,
                                  &LogicDaily::GetDailyData);
}

}  // namespace game
