// The country war: its lobby and its live lane battle.
#include "ui/Feature.h"

#include "features/country_war/live/LaneFight.h"
#include "features/country_war/live/LiveDialogs.h"
#include "features/country_war/live/SceneCampWar.h"
#include "features/country_war/lobby/PanelCampHonor.h"
#include "features/country_war/lobby/SceneCampWarInfo.h"
#include "features/country_war/signup/SceneCWIntegral.h"
#include "features/country_war/signup/SlotDialogs.h"

namespace game {

// Registers the scenes and dialogs of the country war by type, in one call each for the lobby, the
// sign-up and the live battle. The types come from the headers above, so a new screen needs both
// its header and a place in a list.
void AddCountryWarFeature(const Feature& feature) {
  feature.screens.Add<SceneCampWarInfo, PanelCampNames, PanelCampSupport, PanelCampHonor,
                      PanelCampHistroy, PanelCampFixture>();
  feature.screens.Add<SceneCWIntegral, PanelCWIntegralAdd, PanelCWLook, PanelWarZoneResult>();
  feature.screens.Add<SceneCampWar, PanelCWCamp, PanelCWBuff, PanelCWRank, PanelCWResult,
                      PanelCountryWarResult>();
}

}  // namespace game
