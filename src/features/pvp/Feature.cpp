// The arena, the ladder, the world boss and escorts.
#include "login/enter/Feature.h"

namespace game {

void AddPvpFeature(const Feature& feature) {}

}  // namespace game
