/*
 * Passes one registry through the groups of triggers, each of which adds its own.
 */
#include "battle/effects/SkillTriggerEvt.h"

namespace game {

// Each file of this folder has one of these.
void AddBallCounts(Triggers& all);
void AddBlows(Triggers& all);
void AddBuffNews(Triggers& all);
void AddCastCounts(Triggers& all);
void AddFollowUps(Triggers& all);
void AddHitCounts(Triggers& all);
void AddLowLife(Triggers& all);
void AddMoments(Triggers& all);
void AddParries(Triggers& all);

// A new group needs its call here too; declared alone, it compiles but registers nothing.
void AddTriggers(Triggers& all) {
  AddBallCounts(all);
  AddBlows(all);
  AddBuffNews(all);
  AddCastCounts(all);
  AddFollowUps(all);
  AddHitCounts(all);
  AddLowLife(all);
  AddMoments(all);
  AddParries(all);
}

}  // namespace game
