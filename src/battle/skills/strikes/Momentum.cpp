// Instant strikes that the caster's talents make more of.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Strikes each target. His talents make it harder on the wounded, pay a ball for that, and let it
/// spill over to the neighbours.
class SkillExecuter_1106 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* target : Select()) {
      if (!executing()) return;
      // This begins only now, so that what spills back onto him spills over again.
      On(target->PersonEvent.BeHpDamageBack, [this, target](HpDamage& hit) {
        if (IsOwn(hit) && hit.value() != 0 && HasSkill(kSpillSkill)) Spill(*target, hit.value());
      });
      const bool isWounded = HasSkill(kWoundedSkill) && target->personModel.hpPrt() < minHpPrt;
      AffectOne(*target, rows::Damage(activeDamagePrt * (isWounded ? damageTimes : 1)));
      if (isWounded && Roll(paraSkillProbability) && HasSkill(kRewardSkill) && executing()) {
        AffectOne(caster, rows::SkillBalls(kBallSkill));
      }
    }
    Destroy();
  }

  void Spill(const Person& struck, int landed) {
    constexpr int kNeighbours = 2;                 // whatever argument 4 says
    if (preDamagePrt * float(landed) < 1) return;  // a hit takes 1 at least, so it would never end
    Persons foes = InSight(Side::Other);
    for (Person* next : PersonSelector::GetPersonsByNearToPoint(foes, struck, kNeighbours)) {
      if (!executing() || !Roll(hitPrt)) continue;
      AffectOne(*next, rows::FixedDamage(preDamagePrt * float(landed), DamageType::Physical));
    }
  }

  static constexpr int kWoundedSkill = 1102, kSpillSkill = 1103, kRewardSkill = 1104,
                       kBallSkill = 1106;
  const float activeDamagePrt = args.Float(0);
  const float minHpPrt = args.Float(1);
  const float damageTimes = args.Float(2);
  const float hitPrt = args.Float(3);
  const float preDamagePrt = args.Float(5);
  const float paraSkillProbability = args.Float(6);
};

/// Strikes each target. With his talent, and only after a wind-up, each hit that lands is the one
/// before it and a share more.
class SkillExecuter_1506 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (!HasSkill(kGrowthSkill) || hit.value() == 0) return;
      if (totalDamageValue) hit.SetValue(ToInt32((1 + erDamagePrt) * float(*totalDamageValue)));
      totalDamageValue = hit.value();
    });
  }

  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    AffectOne(targets, rows::Damage(damagePrt));
    Destroy();
  }

  static constexpr int kGrowthSkill = 1504;
  const float damagePrt = args.Float(1);
  const float erDamagePrt = args.Float(2);
  std::optional<int> totalDamageValue;
};

}  // namespace

void AddMomentum(SkillExecuters& all) {
  all.Add<SkillExecuter_1106>(1106);
  all.Add<SkillExecuter_1506>(1506);
}

}  // namespace game
