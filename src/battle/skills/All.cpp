/*
 * Fills one registry with the skill executers of every folder; a new folder needs its Add function
 * declared here and called in AddSkillExecuters, since no header declares these functions.
 */
#include "battle/skills/SkillExecuter.h"

namespace game {

// Each folder below this one has one of these.
void AddAreas(SkillExecuters& all);
void AddChains(SkillExecuters& all);
void AddChannels(SkillExecuters& all);
void AddDashes(SkillExecuters& all);
void AddMissiles(SkillExecuters& all);
void AddStrikes(SkillExecuters& all);
void AddSummons(SkillExecuters& all);
void AddWatchers(SkillExecuters& all);

void AddSkillExecuters(SkillExecuters& all) {
  AddAreas(all);
  AddChains(all);
  AddChannels(all);
  AddDashes(all);
  AddMissiles(all);
  AddStrikes(all);
  AddSummons(all);
  AddWatchers(all);
}

}  // namespace game
