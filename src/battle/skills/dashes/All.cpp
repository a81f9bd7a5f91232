#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddRaids(SkillExecuters& all);

void AddDashes(SkillExecuters& all) { AddRaids(all); }

}  // namespace game
