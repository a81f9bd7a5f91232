#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddDrains(SkillExecuters& all);
void AddPulses(SkillExecuters& all);
void AddSequences(SkillExecuters& all);
void AddShowers(SkillExecuters& all);
void AddSponges(SkillExecuters& all);
void AddUpheavals(SkillExecuters& all);

void AddChannels(SkillExecuters& all) {
  AddDrains(all);
  AddPulses(all);
  AddSequences(all);
  AddShowers(all);
  AddSponges(all);
  AddUpheavals(all);
}

}  // namespace game
