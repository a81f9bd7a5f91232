// Line-ups and the fight.
#include "login/enter/Feature.h"

namespace game {

void AddBattleFeature(const Feature& feature) {}

}  // namespace game
