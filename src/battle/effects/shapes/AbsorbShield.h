#pragma once
#include "battle/effects/BuffExecuter.h"

namespace game {

/// The base of the shields that swallow whole hits, until one is too large or there were too many.
class AbsorbShield : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;
  int maxDamage = 0;  // its capacity; below 1 it has no limit

 protected:
  /// `maxDamageCount` counts hits of any type; 0 = no limit.
  void Absorb(std::vector<int> types, int maxDamageCount);
  /// Called for each hit of those types, before the shield may end.
  virtual void OnAbsorbing(const HpDamage& hit) {}

  int damage = 0;  // swallowed so far

 private:
  int damageCount = 0;
};

}  // namespace game
