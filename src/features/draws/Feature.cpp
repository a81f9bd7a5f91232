// Card draws.
#include "ui/Feature.h"

#include "features/draws/bags/PanelCallCard.h"
#include "features/draws/bags/PanelDetailLuckyCard.h"
#include "features/draws/bags/PanelLuckyCard.h"
#include "features/draws/bags/PanelLuckyCardTen.h"
#include "features/draws/bags/SceneLuckyCard.h"
#include "features/draws/limited/LimitedDialogs.h"
#include "features/draws/limited/LimitedReveals.h"
#include "features/draws/limited/SceneTimeLimited.h"

namespace game {

void AddDrawsFeature(const Feature& feature) {
  feature.screens.Add<SceneLuckyCard, PanelLuckyCard, PanelLuckyCardTen, PanelDetailLuckyCard,
                      PanelCallCard>();
  feature.screens
      .Add<SceneTimeLimited, PanelTimeLimitedCard, PanelTimeLimitedCardTen,
           PanelTimeLimitedRankingList, PanelTimeLimitedRankingListReward, PanelDescriptionTime>();
}

}  // namespace game
