// The star mansion and the treasure hunt.
#include "login/enter/Feature.h"

namespace game {

void AddStarMansionFeature(const Feature& feature) {}

}  // namespace game
