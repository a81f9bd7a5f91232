#pragma once
#include "battle/practice/SkillTrial.h"

namespace game {

/// Casts any skill of the tables on dummies, again and again.
class SkillRange final : public Component {
 public:
  /// Begins anew with a skill, cast with so many balls where it has such a size.
  void Show(int skillId, int balls);

 private:
  void Created() override;
  void Destroyed() override { trial.reset(); }
  void Turn(int skills);
  Routine Perform();

  std::vector<int> ids;
  int shown = 0, multiple = 3;
  Team side = Team::Attack;
  std::optional<SkillTrial> trial;
  Ref<Object> hud;
  RoutineHandle performance;
};

}  // namespace game
