// Buffs that decide how a normal attack lands.
#include "battle/effects/shapes/HitLimit.h"

namespace game {
namespace {

class OutcomeBuff : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  /// Forces or prevents one outcome of the normal attacks that hit.
  void Decide(Event<HpDamage&>& hits, void (HpDamage::*force)(), void (HpDamage::*prevent)(),
              bool evenIfDodged = false) {
    On(hits, [=, this](HpDamage& damage) {
      if (!damage.hit || damage.style != AttackStyle::Attack) return;
      if (damage.dodge && !evenIfDodged) return;
      std::invoke(forces ? force : prevent, damage);
      limit.Count();
    });
  }

  HitLimit limit{*this, args.Int(0)};
  const bool forces = args.Int(1) == 1;
};

/// The carrier's normal attacks are always critical, or never.
class BuffExecuter_17 final : public OutcomeBuff {
 public:
  using OutcomeBuff::OutcomeBuff;

 private:
  void StartExecute() override {
    Decide(carrier.PersonEvent.CreateHpDamageFront, &HpDamage::AddCrit, &HpDamage::DelCrit);
  }
};

/// The carrier always dodges normal attacks, or never.
class BuffExecuter_18 final : public OutcomeBuff {
 public:
  using OutcomeBuff::OutcomeBuff;

 private:
  void StartExecute() override {
    Decide(carrier.PersonEvent.BeHpDamageFront, &HpDamage::AddDodge, &HpDamage::DelDodge, true);
  }
};

/// The carrier always blocks normal attacks, or never.
class BuffExecuter_19 final : public OutcomeBuff {
 public:
  using OutcomeBuff::OutcomeBuff;

 private:
  void StartExecute() override {
    Decide(carrier.PersonEvent.BeHpDamageFront, &HpDamage::AddBlock, &HpDamage::DelBlock);
  }
};

}  // namespace

void AddHitOutcomes(Buffs& all) {
  all.Add<BuffExecuter_17>(17);
  all.Add<BuffExecuter_18>(18);
  all.Add<BuffExecuter_19>(19);
}

}  // namespace game
