#pragma once
#include "battle/unit/Person.h"

namespace game {

class AniBase;

/// Carries a normal attack to its target and lets it land there, even if the shooter has died.
class Missile final : public Component {
 public:
  /// Lets one fly from the shooter's projectile point.
  static void Shoot(Person& actor, Person& target, const MissileInfo& row);
  Missile(Person& actor, Person& target, float speed);

  void Pause();
  void Unpause();
  /// Takes it out of the air.
  void Remove();

 private:
  void Created() override;

  Person &actor, &target;
  float speed;
  Ref<AniBase> ani;
};

}  // namespace game
