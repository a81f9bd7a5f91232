#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddHops(SkillExecuters& all);
void AddLeaps(SkillExecuters& all);
void AddRelays(SkillExecuters& all);

void AddChains(SkillExecuters& all) {
  AddHops(all);
  AddLeaps(all);
  AddRelays(all);
}

}  // namespace game
