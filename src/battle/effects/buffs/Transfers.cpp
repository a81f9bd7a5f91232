// Buffs that pass on to others what befalls their carrier.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Hits.h"

namespace game {
namespace {

/// A share of each wound that the carrier takes from an enemy goes on to the creator's other foes.
class BuffExecuter_404 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (!Present(creator) || !Present(hit.creator) || hit.value() < 1) return;
      if (hit.creator->team() != hit.target->team()) PassOn(hit);
    });
  }
  void OnCarrierDeath() override {}

  /// The very same hit goes round, as the carrier's: what one shield takes off it, all are spared.
  void PassOn(HpDamage& hit) {
    const Persons targets = Without(creator->GetPersonsBySide(Side::Other, true, true), &carrier);
    ScaleHit(hit, damageValue);
    hit.creator = &carrier;
    for (Person* unit : targets) unit->personAffect.BeHpDamage(hit);
  }

  const float damageValue = args.Float(0);
};

/// The wounds that certain units deal to the carrier heal the creator, up to a total.
class BuffExecuter_52 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    using enum Amount;
    static const AmountCodes codes({Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, Distance});
    maxValue = codes.Evaluate(capCode, capFactor, creator, carrier);
    On(carrier.PersonEvent.BeHpDamageBack, [this, counted = Attackers()](HpDamage& hit) {
      if (!Living(creator) || hit.value() <= 0 || !IsAmong(hit.creator, counted)) return;
      if (hit.style == AttackStyle::Skill ? containSkillDamage : containAttackDamage) {
        Drink(k * float(hit.value()));
      }
    });
  }

  Persons Attackers() const {
    if (selector.empty()) return {};
    return GetPersons({{selector.front(), {selector.begin() + 1, selector.end()}}});
  }

  void Drink(float amount) {
    if (isMax && maxHp + amount > maxValue) amount = maxValue - maxHp;
    if (isMax && amount < 0) return;
    maxHp += amount;
    AffectOne(*creator, rows::Heal(rows::HealBy::Fixed, amount));
  }

  const float k = args.Float(0);
  const bool isMax = args.Int(1) == 1;
  const std::string& capCode = args.Text(2);
  const float capFactor = args.Float(3);
  const bool containAttackDamage = args.Flag(4), containSkillDamage = args.Flag(5);
  const std::vector<int> selector = args.Ints(6);  // a kind and its numbers
  float maxValue = 0, maxHp = 0;                   // the total, and what is used of it
};

/// The carrier's death heals the creator by a share of the life that he has.
class BuffExecuter_53 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void OnCarrierDeath() override {
    if (Living(creator)) {
      AffectOne(*creator, rows::Heal(rows::HealBy::Fixed, k * float(creator->personModel.hp())));
    }
    Break();
  }

  const float k = args.Float(0);
};

/// Stacks another buff on its units. If the carrier is one of them, each hit knocks some off him.
class BuffExecuter_55 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    targets = Select();
    for (Person* unit : targets) {
      for (int i = 0; i < given; ++i) AffectOne(*unit, rows::AddBuff(buffId));
    }
    On(carrier.PersonEvent.BeHpDamageBack, [this] {
      if (Living(creator)) KnockOff();
    });
  }

  void KnockOff() {
    // A row that takes more than it gave takes as many as there are units.
    const int count = given < taken ? int(targets.size()) : taken;
    for (int i = 0; i < count && IsAmong(&carrier, targets); ++i) {
      AffectOne(carrier, rows::ClearOneBuff(buffId));
    }
    if (given == 0 || targets.empty()) Destroy();
  }

  const int buffId = args.Int(0);
  const int given = args.Int(1), taken = args.Int(2);
  Persons targets;
};

}  // namespace

void AddTransfers(Buffs& all) {
  all.Add<BuffExecuter_404>(404);
  all.Add<BuffExecuter_52>(52);
  all.Add<BuffExecuter_53>(53);
  all.Add<BuffExecuter_55>(55);
}

}  // namespace game
