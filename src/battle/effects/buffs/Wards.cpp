// Buffs that spare a unit some of its wounds.
#include "battle/effects/shapes/AbsorbShield.h"
#include "battle/effects/shapes/HitLimit.h"

namespace game {
namespace {

/// A shield that affects its units when it ends, for whatever reason.
class BuffExecuter_54 final : public AbsorbShield {
 public:
  using AbsorbShield::AbsorbShield;

 private:
  void StartExecute() override {
    using enum Amount;
    static const AmountCodes codes(
        {Nothing, Fixed, ItsAttack, ItsHp, ItsHpMax, OwnAttack, OwnHp, OwnHpMax});
    maxDamage = ToInt32(codes.Evaluate(capacityCode, capacityFactor, creator, carrier));
    Absorb(absorbDamageType, maxDamageCount);
  }
  void BeforeEnd() override { AffectAll(Select()); }

  const std::string& capacityCode = args.Text(0);
  const float capacityFactor = args.Float(1);
  const int maxDamageCount = args.Int(2);
  const std::vector<int> absorbDamageType = args.Ints(3);
};

/// Leaves the carrier one share of each hit and brings another to the creator.
class DamageLink : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  virtual void PassOn(int amount) = 0;
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      const float whole = float(hit.value());
      if (hit.value() == 0 || std::ranges::count(absorbDamageType, int(hit.type)) == 0) return;
      hit.SetValue(Floor(kept * whole));
      if (Living(creator)) PassOn(Floor(passed * whole));
      limit.Count();
    });
  }

  const float kept = args.Float(0), passed = args.Float(1);
  const int maxDamageCount = args.Int(2);  // it ends with the hit after these; 0 = never
  const std::vector<int> absorbDamageType = args.Ints(3);
  HitLimit limit{*this, maxDamageCount == 0 ? 0 : maxDamageCount + 1};
};

/// The creator bleeds for the carrier. That is no hit, so nothing guards him from it.
class BuffExecuter_56 final : public DamageLink {
 public:
  using DamageLink::DamageLink;

 private:
  void PassOn(int amount) override {
    creator->personModel.SetHp(int64_t(creator->personModel.hp()) - amount);
  }
};

/// The carrier's wounds heal the creator.
class BuffExecuter_57 final : public DamageLink {
 public:
  using DamageLink::DamageLink;

 private:
  void PassOn(int amount) override {
    creator->personAffect.BeHpHealing(
        HpHealing{creator, creator, AttackStyle::Skill, skillDetailInfo, skillMultiple, amount});
  }
};

/// No hit takes more than a share of their full life from its units.
class BuffExecuter_65 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    for (Person* unit : Select()) {
      if (unit->dead()) continue;
      On(unit->PersonEvent.BeHpDamageFrontLast, [this](HpDamage& hit) {
        const float full = float(hit.target->personModel.hpMax());
        if (float(hit.value()) / full > damagePrt) hit.SetValue(ToInt32(damagePrt * full));
      });
    }
  }

  const float damagePrt = args.Float(0);
};

/// Its units can be neither hurt nor controlled.
class BuffExecuter_66 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    for (Person* unit : Select()) {
      if (unit->dead()) continue;
      On(unit->PersonEvent.BeHpDamageFront, [](HpDamage& hit) { hit.Clear(); });
      HoldOn(*unit, {Condition::ImmuneControl});
    }
  }
};

/// When its time is up, the carrier gets back the share of life that he had at its start.
class BuffExecuter_62 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override { recoder = model.hpPrt(); }
  void OnDurationTimer() override {
    if (model.hpPrt() < recoder) {
      model.SetHp(ToInt32(recoder * float(model.hpMax())));
      ShowOn(carrier, effectInfo);
    }
    Destroy();
  }

  const EffectInfo effectInfo = args.Has(0) ? args.Effect(0) : EffectInfo();
  PersonModel& model = carrier.personModel;
  float recoder = 0;
};

}  // namespace

void AddWards(Buffs& all) {
  all.Add<BuffExecuter_54>(54);
  all.Add<BuffExecuter_56>(56);
  all.Add<BuffExecuter_57>(57);
  all.Add<BuffExecuter_65>(65);
  all.Add<BuffExecuter_66>(66);
  all.Add<BuffExecuter_62>(62);
}

}  // namespace game
