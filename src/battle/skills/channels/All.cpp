#include "battle/skills/SkillExecuter.h"

namespace game {

// Each file of this folder has one of these.
void AddPulses(SkillExecuters& all);

void AddChannels(SkillExecuters& all) { AddPulses(all); }

}  // namespace game
