#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddCharges(SkillExecuters& all);
void AddRaids(SkillExecuters& all);
void AddRides(SkillExecuters& all);

void AddDashes(SkillExecuters& all) {
  AddCharges(all);
  AddRaids(all);
  AddRides(all);
}

}  // namespace game
