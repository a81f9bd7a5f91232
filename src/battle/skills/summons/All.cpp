#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddHosts(SkillExecuters& all);

void AddSummons(SkillExecuters& all) { AddHosts(all); }
void AddCalls(SkillExecuters& all);

void AddSummons(SkillExecuters& all) { AddCalls(all); }

}  // namespace game
