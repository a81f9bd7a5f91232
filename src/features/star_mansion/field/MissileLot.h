#pragma once
#include "battle/motions/AniBase.h"

namespace game {

class PersonLot;

/// Flies at a unit, aims anew when that moves, and goes back to the pool at its last known x.
class MissileLot final : public AniBase {
 public:
  static MissileLot& Shoot(PersonLot& actor, PersonLot& target, const MissileInfo& row);
  MissileLot(PersonLot& target, float speed);

 private:
  void Place() override;
  void Start() override;
  void Step(float seconds) override;

  Ref<PersonLot> target;
  const float speed;
  Vector3 speedV3{0};
  float targetX = 0;
};

}  // namespace game
