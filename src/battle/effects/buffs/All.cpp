/*
 * Runs the registration functions of this folder on one shared registry, so a caller needs only
 * AddBuffs; AddAnswers, for example, adds its classes under their ids.
 */
#include "battle/effects/BuffExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAnswers(Buffs& all);
void AddFreezes(Buffs& all);
void AddGains(Buffs& all);
void AddGrowths(Buffs& all);
void AddHaunts(Buffs& all);
void AddHealingBanes(Buffs& all);
void AddHitAmounts(Buffs& all);
void AddHitOutcomes(Buffs& all);
void AddPanics(Buffs& all);
void AddReverted(Buffs& all);
void AddRiders(Buffs& all);
void AddRipening(Buffs& all);
void AddShields(Buffs& all);
void AddSleeps(Buffs& all);
void AddSparks(Buffs& all);
void AddStates(Buffs& all);
void AddSummonLinks(Buffs& all);
void AddTicks(Buffs& all);
void AddTransfers(Buffs& all);
void AddTurningPoints(Buffs& all);
void AddWards(Buffs& all);

// A new group needs a declaration above and a call here; without the call it still compiles, but
// its buffs are not added through AddBuffs.
void AddBuffs(Buffs& all) {
  AddAnswers(all);
  AddFreezes(all);
  AddGains(all);
  AddGrowths(all);
  AddHaunts(all);
  AddHealingBanes(all);
  AddHitAmounts(all);
  AddHitOutcomes(all);
  AddPanics(all);
  AddReverted(all);
  AddRiders(all);
  AddRipening(all);
  AddShields(all);
  AddSleeps(all);
  AddSparks(all);
  AddStates(all);
  AddSummonLinks(all);
  AddTicks(all);
  AddTransfers(all);
  AddTurningPoints(all);
  AddWards(all);
}

}  // namespace game
