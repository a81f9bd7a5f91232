#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddCalls(SkillExecuters& all);
void AddHosts(SkillExecuters& all);
void AddSentinels(SkillExecuters& all);

void AddSummons(SkillExecuters& all) {
  AddCalls(all);
  AddHosts(all);
  AddSentinels(all);
}

}  // namespace game
