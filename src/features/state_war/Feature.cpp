// The state war: the countries' map of cities, on a server of its own.
#include "login/enter/Feature.h"

namespace game {

void AddStateWarFeature(const Feature& feature) {}

}  // namespace game
