// Buffs that add something to the blows of a unit.
#include "battle/effects/BuffExecuter.h"

namespace game {
namespace {

/// Each normal attack of the carrier splashes on units that are chosen anew.
class BuffExecuter_29 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style == AttackStyle::Attack) Splash(Select(), hit.damage);
    });
  }
  void OnCarrierDeath() override {}

  void Splash(const Persons& units, float blow) {
    const float amount = blow * hpDamagePrt + fixDamage;
    for (Person* unit : hpDamagePrt != 0 || fixDamage != 0 ? units : Persons()) {
      unit->personAffect.BeHpDamage(SkillDamage(amount, hpDamageType, creator, *unit));
    }
    // The affects come in each unit's own name, unseen and unheard.
    for (Person* unit : units) {
      for (const AffectInfo& affect : buffInfo->affects) {
        CreateAffect(unit, *unit, affect, 1, false, false);
      }
    }
  }

  const float hpDamagePrt = args.Float(0);  // of the blow before the defences
  const DamageType hpDamageType = args.Get<DamageType>(1);
  const float fixDamage = args.Float(2);
};

/// The carrier's next normal attacks bring their targets the affects. A miss uses one up too.
class BuffExecuter_51 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style == AttackStyle::Skill) return;
      ++crtTimes;
      if (hit.hit) AffectAll(*hit.target);
      if (crtTimes == times) Destroy();
    });
  }

  const int times = args.Int(0);  // 0 = no limit
  int crtTimes = 0;
};

/// The carrier's normal attacks, and the hits of two skills, affect their target before they land.
class BuffExecuter_4802 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      const int skill = hit.skillDetailInfo ? hit.skillDetailInfo->id : 0;
      const bool isListed = skill == kGreatSkill || skill == kBallSkill;
      if (hit.style == AttackStyle::Attack || isListed) AffectAll(*hit.target);
    });
  }

  static constexpr int kGreatSkill = 4801, kBallSkill = 4806;
};

/// Whom the carrier hits may suffer the affects at his own hand; the end of an attack may bring
/// them once more, in the creator's name.
class BuffExecuter_67 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (!Roll(probability)) return;
      for (const AffectInfo& affect : buffInfo->affects)
        CreateAffect(hit.target, *hit.target, affect);
    });
    On(carrier.PersonEvent.AttackEnd, [this] {
      if (isAttack && Roll(probability)) AffectAll(ListOf(carrier.attackTarget()));
    });
  }

  const float probability = args.Float(0);
  const bool isAttack = args.Int(1) == 1;
};

/// The carrier's hits are rolled again as the creator's, those of skills with another type of
/// damage.
class BuffExecuter_63 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    On(carrier.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      hit.type = hpDamageType;  // a normal attack takes the creator's own type again
      hit.style == AttackStyle::Attack ? HpLogic::ResetAttackDamage(hit, creator, *hit.target)
                                       : HpLogic::ResetSkillDamage(hit, creator, *hit.target);
    });
  }
  void OnCarrierDeath() override {}

  const DamageType hpDamageType = args.Get<DamageType>(0);
};

}  // namespace

void AddRiders(Buffs& all) {
  all.Add<BuffExecuter_29>(29);
  all.Add<BuffExecuter_51>(51);
  all.Add<BuffExecuter_4802>(4802);
  all.Add<BuffExecuter_67>(67);
  all.Add<BuffExecuter_63>(63);
}

}  // namespace game
