// Line-ups and the fight.
#include "login/enter/Feature.h"

#include "battle/field/HeadTop.h"
#include "battle/field/HpStatus.h"

namespace game {

void AddBattleFeature(const Feature& feature) {
  feature.types.Add<HeadTop>("HeadTop");
  feature.types.Add<HpStatus>("HpStatus");
}

}  // namespace game
