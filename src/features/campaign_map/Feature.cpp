// The campaign map, exploration and daily errands.
#include "login/enter/Feature.h"

#include "features/campaign_map/errands/LogicDaily.h"
#include "features/campaign_map/errands/SceneDaily.h"
#include "features/shared/ProcessBarTween.h"
#include "features/campaign_map/explore/SceneExplore.h"
#include "features/campaign_map/explore/ExploreDialogs.h"

namespace game {

void AddCampaignMapFeature(const Feature& feature) {
  feature.types.Add<ProcessBarTween>("ProcessBarTween");
  feature.screens.Add<SceneDaily, SceneExplore, PanelExploreInfo, PanelExploreReward>();
  feature.preload.Set<LogicDaily>(PreloadStep::Daily, &LogicDaily::onGetDailyDataFinish,
                                  &LogicDaily::GetDailyData);
}

}  // namespace game
