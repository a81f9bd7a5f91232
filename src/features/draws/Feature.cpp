// Card draws, the limited one too.
#include "login/enter/Feature.h"

namespace game {

void AddDrawsFeature(const Feature& feature) {}

}  // namespace game
