#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAtOnce(SkillExecuters& all);

void AddStrikes(SkillExecuters& all) { AddAtOnce(all); }

}  // namespace game
