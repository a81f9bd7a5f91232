#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAmbushes(SkillExecuters& all);
void AddCharges(SkillExecuters& all);
void AddRaids(SkillExecuters& all);
void AddRides(SkillExecuters& all);
void AddSorties(SkillExecuters& all);

void AddDashes(SkillExecuters& all) {
  AddAmbushes(all);
  AddCharges(all);
  AddRaids(all);
  AddRides(all);
  AddSorties(all);
}

}  // namespace game
