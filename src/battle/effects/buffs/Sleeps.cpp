// Buffs that put a unit to sleep, and those that keep such things off it.
#include "battle/effects/shapes/ControlState.h"

namespace game {
namespace {

class SleepState : public ControlState {
 public:
  using ControlState::ControlState;

 protected:
  void FallAsleep(bool heedsImmunity) {
    if (!TakeHold({.pose = ActionName::Coma, .heedsImmunity = heedsImmunity})) return;
    DropGuard();
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (wakeByHit && hit.hit) Destroy();
    });
  }

  const bool wakeByHit = args.Flag(0);
};

/// The carrier sleeps, and a hit may wake him.
class BuffExecuter_7 final : public SleepState {
 public:
  using SleepState::SleepState;

 private:
  void StartExecute() override { FallAsleep(true); }
};

/// A sleep that takes even those who are immune, and from which the carrier wakes lashing out at
/// his own side.
class BuffExecuter_5604 final : public SleepState {
 public:
  using SleepState::SleepState;

 private:
  void StartExecute() override {
    if (damageByWake && creator && !carrier.dead()) {
      RememberAttack();
      On(creator->PersonEvent.Destroy, [this] { RememberAttack(); });
      AtEnd([this] { LashOut(); });
    }
    FallAsleep(false);
  }

  void RememberAttack() { damage = float(creator->personModel.attackDamage()); }

  void LashOut() {
    const float distance = args.Float(2), damagePercent = args.Float(3);
    const DamageType type = args.Get<DamageType>(4);
    if (Present(creator)) RememberAttack();
    const Persons near = PersonSelector::GetPersonsByCenterRadius(
        carrier.GetPersonsBySide(Side::Self, true, true), carrier.x(), distance);
    for (Person* ally : Without(near, &carrier)) {
      ally->personAffect.BeHpDamage(SkillDamage(damage * damagePercent, type, &carrier, *ally));
    }
  }

  const bool damageByWake = args.Flag(1);
  float damage = 0;  // the creator's attack as it was last known
};

/// Frees the carrier from control and keeps it off him.
class BuffExecuter_58 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override { HoldOn(carrier, {Condition::ImmuneControl}); }
};

/// The carrier refuses the affects that are listed.
class BuffExecuter_59 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override { carrier.personModel.ImmuneAffectAdd(affectIds); }
  void BeforeEnd() override { carrier.personModel.ImmuneAffectRemove(affectIds); }

  const std::vector<int> affectIds = args.IntsFrom(0);
};

}  // namespace

void AddSleeps(Buffs& all) {
  all.Add<BuffExecuter_7>(7);
  all.Add<BuffExecuter_5604>(5604);
  all.Add<BuffExecuter_58>(58);
  all.Add<BuffExecuter_59>(59);
}

}  // namespace game
