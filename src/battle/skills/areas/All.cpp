#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddBlasts(SkillExecuters& all);
void AddCraters(SkillExecuters& all);
void AddEchoes(SkillExecuters& all);
void AddFronts(SkillExecuters& all);
void AddLobs(SkillExecuters& all);
void AddSweeps(SkillExecuters& all);

void AddAreas(SkillExecuters& all) {
  AddBlasts(all);
  AddCraters(all);
  AddEchoes(all);
  AddFronts(all);
  AddLobs(all);
  AddSweeps(all);
}

}  // namespace game
