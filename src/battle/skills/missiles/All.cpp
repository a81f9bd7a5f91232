#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddShots(SkillExecuters& all);

void AddMissiles(SkillExecuters& all) { AddShots(all); }

}  // namespace game
