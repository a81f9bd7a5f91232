#include "battle/effects/BuffExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddFreezes(Buffs& all);
void AddGrowths(Buffs& all);
void AddHaunts(Buffs& all);
void AddHitAmounts(Buffs& all);
void AddHitOutcomes(Buffs& all);
void AddPanics(Buffs& all);
void AddReverted(Buffs& all);
void AddShields(Buffs& all);
void AddStates(Buffs& all);
void AddTicks(Buffs& all);

void AddBuffs(Buffs& all) {
  AddFreezes(all);
  AddGrowths(all);
  AddHaunts(all);
  AddHitAmounts(all);
  AddHitOutcomes(all);
  AddPanics(all);
  AddReverted(all);
  AddShields(all);
  AddStates(all);
  AddTicks(all);
}

}  // namespace game
