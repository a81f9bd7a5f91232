#include "battle/effects/AffectExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAttributeWrites(Affects& all);
void AddBodyAndWill(Affects& all);
void AddBuffsAndBalls(Affects& all);
void AddDamageByAmount(Affects& all);
void AddDamageByRule(Affects& all);
void AddLifeAndSpirit(Affects& all);

void AddAffects(Affects& all) {
  AddAttributeWrites(all);
  AddBodyAndWill(all);
  AddBuffsAndBalls(all);
  AddDamageByAmount(all);
  AddDamageByRule(all);
  AddLifeAndSpirit(all);
}

}  // namespace game
