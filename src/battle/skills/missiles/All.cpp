#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddAimed(SkillExecuters& all);
void AddBarrages(SkillExecuters& all);
void AddOrbits(SkillExecuters& all);
void AddPiercers(SkillExecuters& all);
void AddRipples(SkillExecuters& all);
void AddShots(SkillExecuters& all);
void AddTrails(SkillExecuters& all);

void AddMissiles(SkillExecuters& all) {
  AddAimed(all);
  AddBarrages(all);
  AddOrbits(all);
  AddPiercers(all);
  AddRipples(all);
  AddShots(all);
  AddTrails(all);
}

}  // namespace game
