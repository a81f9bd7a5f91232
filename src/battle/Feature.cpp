// Line-ups and the fight.
#include "login/enter/Feature.h"

#include "battle/field/Battlefield2D.h"

namespace game {

void AddBattleFeature(const Feature& feature) { Battlefield2D::AddTypes(feature.types); }

}  // namespace game
