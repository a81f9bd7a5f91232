#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddBlasts(SkillExecuters& all);
void AddCraters(SkillExecuters& all);
void AddFronts(SkillExecuters& all);

void AddAreas(SkillExecuters& all) {
  AddBlasts(all);
  AddCraters(all);
  AddFronts(all);
}

}  // namespace game
