#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddVigils(SkillExecuters& all);

void AddWatchers(SkillExecuters& all) { AddVigils(all); }
void AddFestering(SkillExecuters& all);

void AddWatchers(SkillExecuters& all) { AddFestering(all); }

}  // namespace game
