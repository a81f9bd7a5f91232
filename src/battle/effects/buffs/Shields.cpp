// Buffs that stand between a unit and its wounds.
#include "battle/effects/shapes/AbsorbShield.h"

namespace game {
namespace {

float LifeOf(const Persons& units) {
  float life = 0;
  for (const Person* unit : units) life += float(unit->personModel.hp());
  return life;
}

/// How a shield throws back what it has swallowed, in the name of its carrier.
struct Rebound {
  enum Whom { OnSelected = 1, OnAttackers };

  void Strike(BuffExecuter& shield, const Persons& victims, int damage) const {
    for (Person* victim : isShared || isWhole ? victims : Persons()) {
      if (victim->dead()) continue;
      const float amount = factor * float(isShared ? damage / int(victims.size()) : damage);
      victim->personAffect.BeHpDamage(shield.SkillDamage(amount, type, &shield.carrier, *victim));
    }
  }

  const ExeArgs& args;
  const float factor = args.Float(4);
  const DamageType type = args.Get<DamageType>(5);
  const int whom = args.Int(6);
  const bool isShared = args.Text(7) == "1", isWhole = args.Text(7) == "2";
};

/// A shield that at its end throws back what it has swallowed.
class BuffExecuter_14 final : public AbsorbShield {
 public:
  using AbsorbShield::AbsorbShield;

 private:
  void StartExecute() override {
    maxDamage = ToInt32(Capacity());
    Absorb(args.Ints(3), args.Int(2));
  }

  float Capacity() {
    using enum Amount;
    static const AmountCodes codes(
        {Nothing, Fixed, ItsAttack, ItsHp, ItsHpMax, OwnAttack, OwnHp, OwnHpMax});
    if (capacityCode != "8") return codes.Evaluate(capacityCode, capacityFactor, creator, carrier);
    if (Present(creator)) enemies = creator->GetPersonsBySide(Side::Other, true, false);
    return capacityFactor * LifeOf(enemies);
  }

  void OnAbsorbing(const HpDamage& hit) override {
    if (Present(hit.creator)) attackers.push_back(hit.creator);
  }

  void BeforeEnd() override {
    if (args.Text(4) == "0" || (Present(creator) && creator->dead())) return;
    const Rebound rebound{args};
    const Persons victims = rebound.whom == Rebound::OnSelected    ? Select()
                            : rebound.whom == Rebound::OnAttackers ? attackers
                                                                   : enemies;
    rebound.Strike(*this, victims, damage);
  }

  const std::string& capacityCode = args.Text(0);
  const float capacityFactor = args.Float(1);
  Persons enemies;    // whose life made its capacity
  Persons attackers;  // once for each of their hits
};

/// The carrier's first wound drops him to one point of life, at which he stands until the end takes
/// that too.
class BuffExecuter_2103 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    maxDamage = share * float(model.hpMax());
    On(carrier.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) { Cushion(hit.value()); });
    On(carrier.PersonEvent.HpChange, [this](int change, int, int) {
      if (change >= 1 || !whenDead) return;
      // The drop comes here again as a change of its own, and then counts twice.
      recorded = change;
      model.SetHp(1);
      whenDead = false;
      damage += float(recorded);
    });
  }

  /// Gives in advance the life that a deadly hit will take, while there is room for it.
  void Cushion(int value) {
    const int excess = std::max(value - (model.hp() - 1), 0);
    if (value == 0 || excess == 0 || carrier.dead()) return;
    damage += float(excess);
    if (value <= ToInt32(maxDamage - std::min(damage, maxDamage))) model.SetHp(model.hp() + value);
  }

  void OnCarrierDeath() override {}
  void BeforeEnd() override {
    if (!carrier.destroyed()) model.SetHp(model.hp() - 1);
  }

  const float share = args.Float(0);  // of his full life: the capacity
  PersonModel& model = carrier.personModel;
  float maxDamage = 0, damage = 0;
  int recorded = 0;
  bool whenDead = true;
};

}  // namespace

void AddShields(Buffs& all) {
  all.Add<BuffExecuter_14>(14);
  all.Add<BuffExecuter_2103>(2103);
}

}  // namespace game
