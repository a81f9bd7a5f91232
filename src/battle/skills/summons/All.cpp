#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.

void AddSummons(SkillExecuters& all) {}

}  // namespace game
