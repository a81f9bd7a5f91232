// Casts that put an effect on each target, which goes with it and touches it at one moment.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Each target is affected when its effect has shown for `affectTime`; with 0, at once.
class SkillExecuter_8 : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Touch(Person& target) { AffectAll(target); }
  virtual bool TouchesAtOnce() const { return affectTime == 0; }

  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (target->destroyed() || !executing()) continue;
      Play<AniFollowPersonOnceFixedTime>(effectPath, {target, effectLength, affectTime})
          .WhenHit([this](Person& unit) { Touch(unit); })
          .WhenOver([this] { EndWhenIdle(); });
      if (TouchesAtOnce()) Touch(*target);
    }
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);
};

/// The same under a second number.
class SkillExecuter_3402 final : public SkillExecuter_8 {
 public:
  using SkillExecuter_8::SkillExecuter_8;
};

/// Heals each target by a measure of its own with a ceiling, instead of the row's affects.
class SkillExecuter_46 final : public SkillExecuter_8 {
 public:
  using SkillExecuter_8::SkillExecuter_8;

 private:
  void Touch(Person& target) override {
    using enum Amount;
    static const AmountCodes measures(
        {Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, Distance, ItsMissingHp},
        "SkillExecuter_46,executeArges[3]无效:");
    static const AmountCodes ceilings({Nothing, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax},
                                      "SkillExecuter_46,executeArges[6]无效:");
    float amount = measures.Evaluate(NumberText(addHpType), hpValue, &caster, target) + fixHpValue;
    if (ceilHpType != 0) {
      amount = std::min(
          amount, ceilings.Evaluate(NumberText(ceilHpType), float(ceilHpValue), &caster, target));
    }
    Heal(target, amount);
  }

  const int addHpType = args.Int(3);
  const float hpValue = args.Float(4);
  const float fixHpValue = args.Float(5);
  const int ceilHpType = args.Int(6);  // 0 = no ceiling
  const int ceilHpValue = args.Int(7);
};

/// Shares one healing among all whom its selector finds at that moment. With an `affectTime` of 0
/// it heals nobody.
class SkillExecuter_805 final : public SkillExecuter_8 {
 public:
  using SkillExecuter_8::SkillExecuter_8;

 private:
  bool TouchesAtOnce() const override { return false; }

  void Touch(Person& target) override {
    const Persons patients = Select();
    if (!Require(patients, kSilently)) return;
    const float share = std::min(getBackAllHp / float(patients.size()), noMoreHPEveryOne);
    AffectOne(target, rows::Heal(rows::HealBy::OwnAttack, share, 1));
  }

  // The next two are in times the caster's attack.
  const float getBackAllHp = args.Float(3);
  const float noMoreHPEveryOne = args.Float(4);
};

/// The effect hangs on a point of each target's body. With an `affectTime` of 0 it affects nobody.
class SkillExecuter_47 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      PlayOnBody(*target, effect, affectTime)
          .WhenHit([this](Person& unit) { AffectAll(unit); })
          .WhenOver([this] { EndWhenIdle(); });
    }
  }

  const EffectInfo effect = args.Effect(0, 1, 2);
  const float affectTime = args.Float(3);
};

}  // namespace

void AddFollowing(SkillExecuters& all) {
  all.Add<SkillExecuter_8>(8);
  all.Add<SkillExecuter_3402>(3402);
  all.Add<SkillExecuter_46>(46);
  all.Add<SkillExecuter_805>(805);
  all.Add<SkillExecuter_47>(47);
}

}  // namespace game
