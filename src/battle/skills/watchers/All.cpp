#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.

void AddWatchers(SkillExecuters& all) {}

}  // namespace game
