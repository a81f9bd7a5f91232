#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddBlasts(SkillExecuters& all);

void AddAreas(SkillExecuters& all) { AddBlasts(all); }

}  // namespace game
