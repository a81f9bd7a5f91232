/*
 * Registers the strike casts by passing one collection by reference through each group's adder,
 * which binds executer classes to their numeric ids.
 */
#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAtFeet(SkillExecuters& all);
void AddAtOnce(SkillExecuters& all);
void AddBloodPrices(SkillExecuters& all);
void AddBonuses(SkillExecuters& all);
void AddChoices(SkillExecuters& all);
void AddDelayed(SkillExecuters& all);
void AddFeeding(SkillExecuters& all);
void AddFlurries(SkillExecuters& all);
void AddFollowing(SkillExecuters& all);
void AddMomentum(SkillExecuters& all);
void AddPushes(SkillExecuters& all);
void AddTalented(SkillExecuters& all);
void AddTwoStages(SkillExecuters& all);

void AddStrikes(SkillExecuters& all) {
  // A group that is declared above but not called here still compiles and links, yet this function
  // then leaves its ids out of the collection.
  AddAtFeet(all);
  AddAtOnce(all);
  AddBloodPrices(all);
  AddBonuses(all);
  AddChoices(all);
  AddDelayed(all);
  AddFeeding(all);
  AddFlurries(all);
  AddFollowing(all);
  AddMomentum(all);
  AddPushes(all);
  AddTalented(all);
  AddTwoStages(all);
}

}  // namespace game
