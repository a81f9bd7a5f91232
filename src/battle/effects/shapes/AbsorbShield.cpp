#include "battle/effects/shapes/AbsorbShield.h"

namespace game {

void AbsorbShield::Absorb(std::vector<int> types, int maxDamageCount) {
  On(carrier.PersonEvent.BeHpDamageFront, [=, this](HpDamage& hit) {
    ++damageCount;
    if (hit.value() == 0 || std::ranges::find(types, int(hit.type)) == types.end()) return;
    OnAbsorbing(hit);
    // The hit that is one too many is still swallowed, and one that is too large passes in full.
    if (maxDamageCount != 0 && damageCount > maxDamageCount) Destroy();
    if (maxDamage < 1 || hit.value() < maxDamage - damage) {
      damage += hit.value();
      hit.Clear();
    } else {
      damage = maxDamage;
      Destroy();
    }
    hit.absorb = true;
  });
}

}  // namespace game
