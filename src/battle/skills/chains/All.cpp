#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddRelays(SkillExecuters& all);

void AddChains(SkillExecuters& all) { AddRelays(all); }
void AddHops(SkillExecuters& all);

void AddChains(SkillExecuters& all) { AddHops(all); }

}  // namespace game
