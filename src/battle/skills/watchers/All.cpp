/*
 * Passes one SkillExecuters through the Add function of each group in turn. A new group needs both
 * a declaration and a call here, or AddWatchers leaves its casts out.
 */
#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddBonds(SkillExecuters& all);
void AddBuffRules(SkillExecuters& all);
void AddFestering(SkillExecuters& all);
void AddGuardians(SkillExecuters& all);
void AddListeners(SkillExecuters& all);
void AddPlans(SkillExecuters& all);
void AddStances(SkillExecuters& all);
void AddVigils(SkillExecuters& all);

void AddWatchers(SkillExecuters& all) {
  AddBonds(all);
  AddBuffRules(all);
  AddFestering(all);
  AddGuardians(all);
  AddListeners(all);
  AddPlans(all);
  AddStances(all);
  AddVigils(all);
}

}  // namespace game
