// The activity hub, events and shops.
#include "login/enter/Feature.h"

namespace game {

void AddActivitiesFeature(const Feature& feature) {}

}  // namespace game
