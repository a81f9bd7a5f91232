// The campaign map, exploration and daily errands.
#include "login/enter/Feature.h"

namespace game {

void AddCampaignMapFeature(const Feature& feature) {}

}  // namespace game
