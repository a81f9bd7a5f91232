#pragma once
#include "battle/practice/PracticeFight.h"

namespace game {

/// A practice fight that is set up for one skill of the tables: its general with all of his skills
/// and wounded allies, against four wounded foes of different professions.
class SkillTrial {
 public:
  /// Throws when there is no such skill.
  SkillTrial(int skillId, Team side = Team::Attack, Ref<Object> hud = {});

  /// Casts it whatever its trigger says. Returns false when the caster refuses.
  bool Cast(int multiple);

  PracticeFight fight;
  SkillRow skill;
  Persons own, foes;  // the caster and the nearest foe first
  Person& caster() const { return *own.front(); }

 private:
  Dummy General(int general, float distance, bool hasSkills) const;
  Team side;
};

}  // namespace game
