// Reward hubs, sign-in and achievements.
#include "login/enter/Feature.h"

namespace game {

void AddRewardsFeature(const Feature& feature) {}

}  // namespace game
