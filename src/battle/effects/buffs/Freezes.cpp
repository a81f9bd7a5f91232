// Buffs that hold a unit where it stands.
#include "battle/effects/shapes/ControlState.h"
#include "battle/model/BattleConstants.h"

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

/// A freeze that bursts on the units around when the carrier dies in it.
class BuffExecuter_68 final : public BuffExecuter_4 {
 public:
  using BuffExecuter_4::BuffExecuter_4;

 private:
  void OnCarrierDeath() override {
    Break();
    for (Person* unit : Select()) {
      if (!unit->dead()) AffectAll(*unit);
    }
  }
};

/// A freeze in which hits are critical twice as often as the creator's, and those may shatter it.
class BuffExecuter_5 final : public ControlState {
 public:
  using ControlState::ControlState;

 private:
  void StartExecute() override {
    if (!TakeHold({.pose = kFrozen})) return;
    DropGuard();
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (hit.hit) RollCritAgain(hit);
    });
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (hit.crit && RollBelow(probability)) Destroy();
    });
  }

  void RollCritAgain(HpDamage& hit) const {
    hit.DelCrit();
    hit.crit = RollBelow(creator ? 2 * creator->personModel.crit() : 0);
    if (!hit.crit || !Present(hit.creator)) return;
    const float multiplier =
        BattleConstants::Get().BasicCirtDmgMultiPwr + hit.creator->personModel.critAddition();
    hit.SetValue(Floor(multiplier * float(hit.value())));
  }

  const float probability = args.Float(0);  // that a critical hit shatters it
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
  all.Add<BuffExecuter_5>(5);
  all.Add<BuffExecuter_6>(6);
  all.Add<BuffExecuter_68>(68);
}

}  // namespace game
