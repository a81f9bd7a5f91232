#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddFestering(SkillExecuters& all);
void AddVigils(SkillExecuters& all);

void AddWatchers(SkillExecuters& all) {
  AddFestering(all);
  AddVigils(all);
}

}  // namespace game
