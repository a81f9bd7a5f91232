#pragma once
#include "battle/effects/BuffExecuter.h"

namespace game {

/// The base of the buffs that take their carrier out of the fight.
class ControlState : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  static constexpr std::string_view kFrozen = "-", kAnyPose = "";

  struct Grip {
    std::string_view pose;  // a clip, or one of the two above
    // Besides that on skills, which each of them brings.
    std::vector<Condition> conditions = {Condition::ForbidIdle, Condition::ForbidMove,
                                         Condition::ForbidAttack};
    bool heedsImmunity = true;  // at the start; one that comes later always ends it
  };

  /// Holds the carrier until the end, and then lets him stand again. When he is dead, immune to
  /// control or still casting, it ends the buff and returns false.
  bool TakeHold(const Grip& grip);
  /// Normal attacks on the carrier can be neither dodged nor blocked.
  void DropGuard();
};

}  // namespace game
