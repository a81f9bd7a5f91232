// The activity hub, events and shops.
#include "login/enter/Feature.h"

#include "features/activities/LogicActivity.h"

namespace game {

void AddActivitiesFeature(const Feature& feature) {
  feature.preload.Set<LogicActivity>(PreloadStep::Expedition,
                                     &LogicActivity::onDailyExpeditionFinish,
                                     &LogicActivity::UpdateDailyExpedition);
  // TODO(activities): ask for the returning player's state in this step too.
  feature.preload.Set<LogicActivity>(PreloadStep::Activities,
                                     &LogicActivity::onRefreshActivityFinish,
                                     &LogicActivity::RefreshActivity);
}

}  // namespace game
