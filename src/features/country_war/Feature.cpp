// The country war: its lobby and its live lane battle.
#include "login/enter/Feature.h"

namespace game {

void AddCountryWarFeature(const Feature& feature) {}

}  // namespace game
