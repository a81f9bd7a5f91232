#pragma once
#include "battle/effects/Scope.h"
#include "battle/unit/HpDamage.h"

// Ways to change a hit before, or after, it lands. Fractions are cut off.
namespace game {

inline void ScaleHit(HpDamage& hit, float factor) {
  hit.SetValue(ToInt32(factor * float(hit.value())));
}

/// Takes a share off a hit, `most` at most, and returns how much that was.
inline int AbsorbShare(HpDamage& hit, float share, int most) {
  const int absorbed = std::min(most, ToInt32(share * float(hit.value())));
  hit.SetValue(hit.value() - absorbed);
  if (absorbed > 0) hit.absorb = true;
  return absorbed;
}

}  // namespace game
