// The campaign in its three tiers, biographies and the tower.
#include "login/enter/Feature.h"

namespace game {

void AddCampaignFeature(const Feature& feature) {}

}  // namespace game
