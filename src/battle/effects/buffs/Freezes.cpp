// Buffs that hold a unit where it stands.
#include "battle/effects/shapes/ControlState.h"

namespace game {
namespace {

/// Freezes the carrier for some hits, of which the normal attacks are critical.
class BuffExecuter_4 : public ControlState {
 public:
  using ControlState::ControlState;

 protected:
  void StartExecute() override {
    if (!TakeHold({.pose = kFrozen})) return;
    On(carrier.PersonEvent.BeHpDamageFront, [](HpDamage& damage) {
      if (damage.hit && damage.style == AttackStyle::Attack) damage.AddCrit();
    });
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& damage) {
      if (damage.hit && ++currentHitCount >= hitCount) Destroy();
    });
  }
  void OnReset() override { currentHitCount = 0; }

  const int hitCount = args.Int(0);
  int currentHitCount = 0;
};

/// Stuns the carrier.
class BuffExecuter_6 final : public ControlState {
 public:
  using ControlState::ControlState;

 private:
  void StartExecute() override {
    if (TakeHold({.pose = ActionName::Coma})) DropGuard();
  }
};

}  // namespace

void AddFreezes(Buffs& all) {
  all.Add<BuffExecuter_4>(4);
  all.Add<BuffExecuter_6>(6);
}

}  // namespace game
