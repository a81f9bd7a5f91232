// Casts that reckon in life: what is taken from one is given to another.
#include "battle/effects/shapes/AbsorbShield.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Strikes each target with two affects. The third is for the caster: a shield that holds as much
/// as his hits have dealt, so there is none if they did no harm. Without a rise time he does not
/// hear his hits, and gets no shield either.
class SkillExecuter_7106 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (targets.empty()) return;
      dealt += hit.value();
      if (++hits == targets.size()) RaiseShield();
    });
  }

  void OnExecute() override {
    targets = Select();
    if (!Require(targets, kNoTarget)) return;
    for (Person* target : targets) {
      if (executing()) AffectOne(*target, AffectAt(0));
      if (executing()) AffectOne(*target, AffectAt(1));
    }
    Destroy();
  }

  void RaiseShield() {
    if (dealt < 1) return;
    ForEach(targets, [this](Person&) { AffectOne(caster, AffectAt(2)); });
    const std::vector<BuffExecuter*> buffs = caster.personBuff.GetBuffExecuters(buffId);
    if (buffs.empty()) return;  // he has refused it
    if (auto* shield = dynamic_cast<AbsorbShield*>(buffs.front())) {
      shield->maxDamage = dealt;
    } else {
      args.Complain(0, "the buff is no shield");
    }
  }

  const int buffId = args.Int(0);
  Persons targets;
  size_t hits = 0;
  int dealt = 0;
};

/// While he has life to spare, the caster bleeds for all allies who are worse off. It never ends by
/// itself.
class SkillExecuter_7602 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const PersonModel& own = caster.personModel;
    if (own.hpPrt() <= needHp) return;
    const float sacrifice = std::trunc(reduceBlood * float(own.hpMax()));
    const AffectInfo gift = rows::Heal(rows::HealBy::Fixed, 0, std::trunc(addBlood * sacrifice));
    for (Person* ally : caster.GetTeamate()) {
      if (executing() && ally->personModel.hpPrt() < own.hpPrt()) AffectOne(*ally, gift);
    }
    if (executing()) AffectOne(caster, rows::FixedDamage(sacrifice, DamageType::Holy));
  }

  const float needHp = args.Float(0);
  const float reduceBlood = args.Float(1);  // of his full life
  const float addBlood = args.Float(2);     // of that sacrifice, for each ally
};

float Cap(int code, float factor, Person& caster, Person& target) {
  using enum Amount;
  static const AmountCodes caps({Nothing, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax});
  return caps.Evaluate(NumberText(code), factor, &caster, target);
}

/// Takes a share of the life that its targets have left, up to a cap, then gives a second group a
/// buff that grows with the skill's level. It never ends by itself.
class SkillExecuter_7606 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* target : Select(0)) {
      float amount = reduceBlood * float(target->personModel.hp());
      if (hurtType != 0) amount = std::min(amount, Cap(hurtType, hurtMultiple, caster, *target));
      if (executing()) AffectOne(*target, rows::FixedDamage(std::trunc(amount), DamageType::Holy));
    }
    const BuffRow buff = GrownBuff();
    for (Person* unit : Select(1))
      unit->personBuff.AddBuffExecuter(buff, &caster, skillDetailInfo, 1);
  }

  /// Returns a copy of the row with its second argument scaled, or null.
  BuffRow GrownBuff() const {
    const std::shared_ptr<BuffInfo> buff = skillDetailInfo->GetNewBuffInfo(buffId);
    if (!buff || buff->executeArgs.size() < 2 || growth.size() < 3) {
      args.Complain(1, "it needs a buff with a second argument, and three numbers for its growth");
      return nullptr;
    }
    const float basePercent = growth[0], baseLevel = growth[1], percentALevel = growth[2];
    const float percent =
        basePercent + percentALevel * (float(skillDetailInfo->skillLv) - baseLevel);
    std::string& value = buff->executeArgs[1];
    value = NumberText(ToInt32(percent * float(ToInt(value)) / 100));
    return buff;
  }

  const float reduceBlood = args.Float(0);
  const int buffId = args.Int(1);
  const std::vector<float> growth = args.Floats(2);
  const int hurtType = args.Int(3);  // what the cap is measured on; 0 = no cap
  const float hurtMultiple = args.Float(4);
};

}  // namespace

void AddBloodPrices(SkillExecuters& all) {
  all.Add<SkillExecuter_7106>(7106);
  all.Add<SkillExecuter_7602>(7602);
  all.Add<SkillExecuter_7606>(7606);
}

}  // namespace game
