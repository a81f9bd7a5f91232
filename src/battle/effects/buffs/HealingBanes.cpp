// Buffs that spoil healing, or make a weapon of it.
#include "battle/effects/BuffExecuter.h"

namespace game {
namespace {

/// Cancels the carrier's healing: of one style or any, and his own, that of others or both.
class BuffExecuter_48 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  enum Healer { Himself = 1, Others };

  void StartExecute() override {
    On(carrier.PersonEvent.BeHpHealingFront, [this](HpHealing& healing) {
      if (Present(healing.creator) && IsBarred(healing)) healing.Clear();
    });
  }

  bool IsBarred(const HpHealing& healing) const {
    const bool oneStyle = style == AttackStyle::Attack || style == AttackStyle::Skill;
    if (oneStyle && healing.style != style) return false;
    return healer != (healing.creator == &carrier ? Others : Himself);
  }

  const AttackStyle style = args.Get<AttackStyle>(0);
  const int healer = args.Int(1);
};

/// An effect that hangs on a buff's carrier until the buff ends, and shows only when asked.
class HiddenMark {
 public:
  void Hang(BuffExecuter& buff, const EffectInfo& effect) {
    const Ref<Object> shown = Scope::ShowOn(buff.carrier, {effect.path, effect.attachment, -1});
    buff.Keep(shown);
    if (shown) loan = shown->Get<Loan>();
    Show(false);
  }
  bool Hangs() const { return bool(loan); }
  void Show(bool visible) const {
    if (loan) loan->GetObject().SetActive(visible);
  }

 private:
  Ref<Loan> loan;
};

/// The wounds that the creator deals fester: a share of them must be healed before any life is.
class BuffExecuter_69 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    mark.Hang(*this, effect);
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) { Fester(hit); });
    On(carrier.PersonEvent.BeHpHealingFront, [this](HpHealing& healing) { Eat(healing); });
  }
  void OnCarrierDeath() override {}

  void Fester(const HpDamage& hit) {
    if (hit.type != damageType || hit.creator != creator) return;
    noneAllHp += ToInt32(noneHp * float(hit.value()));
    if (noneAllHp < 1 || !mark.Hangs()) return;
    ShowOn(carrier, effect);
    mark.Show(true);
  }

  void Eat(HpHealing& healing) {
    if (noneAllHp < 1) return;
    const int eaten = std::min(noneAllHp, healing.value);
    noneAllHp -= eaten;
    healing.value -= eaten;
    if (healing.value > 0) mark.Show(false);
  }

  const float noneHp = args.Float(0);
  const DamageType damageType = args.Get<DamageType>(1);
  const EffectInfo effect = args.Effect(2, 3);
  HiddenMark mark;
  int noneAllHp = 0;  // the healing that it will still eat
};

/// Whenever the carrier is healed, units that are chosen anew take a share of it as damage.
class BuffExecuter_64 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpHealingBack, [this](HpHealing& healing) {
      AffectOne(Select(), rows::FixedDamage(damagePrt * float(healing.value), damageType));
    });
  }

  const DamageType damageType = args.Get<DamageType>(0);
  const float damagePrt = args.Float(1);
};

}  // namespace

void AddHealingBanes(Buffs& all) {
  all.Add<BuffExecuter_48>(48);
  all.Add<BuffExecuter_69>(69);
  all.Add<BuffExecuter_64>(64);
}

}  // namespace game
