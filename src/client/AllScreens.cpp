/*
 * Registers the screens of the whole client in one call. The common, login and player screens go
 * straight into the registry. The other folders get a Feature, which joins that registry with the
 * component types, the preload and the entrance, so that they can add more than screens.
 */
#include "client/AllScreens.h"

#include "login/LoginScreens.h"
#include "player/PlayerScreens.h"
#include "ui/Feature.h"
#include "ui/common/CommonScreens.h"

namespace game {

// Each stands in the Feature.cpp of its folder.
void AddCardsFeature(const Feature&);
void AddBattleFeature(const Feature&);
void AddCampaignFeature(const Feature&);
void AddHomeFeature(const Feature&);
void AddEquipmentFeature(const Feature&);
void AddCampaignMapFeature(const Feature&);
void AddSocialFeature(const Feature&);
void AddGuildFeature(const Feature&);
void AddPvpFeature(const Feature&);
void AddCountryWarFeature(const Feature&);
void AddStateWarFeature(const Feature&);
void AddDrawsFeature(const Feature&);
void AddStarMansionFeature(const Feature&);
void AddActivitiesFeature(const Feature&);
void AddRewardsFeature(const Feature&);

void AddScreens(Screens& screens) {
  AddCommonScreens(screens);
  AddLoginScreens(screens);
  AddPlayerScreens(screens);
  const Feature feature{screens, Engine::Get().Types(), Preload::Get(), Entrance::Get()};
  // A new feature needs a call here and a declaration above. As the declarations are written by
  // hand and not included, a wrong name or a missing definition shows up only when the program is
  // linked.
  AddCardsFeature(feature);
  AddBattleFeature(feature);
  AddCampaignFeature(feature);
  AddHomeFeature(feature);
  AddEquipmentFeature(feature);
  AddCampaignMapFeature(feature);
  AddSocialFeature(feature);
  AddGuildFeature(feature);
  AddPvpFeature(feature);
  AddCountryWarFeature(feature);
  AddStateWarFeature(feature);
  AddDrawsFeature(feature);
  AddStarMansionFeature(feature);
  AddActivitiesFeature(feature);
  AddRewardsFeature(feature);
}

}  // namespace game
