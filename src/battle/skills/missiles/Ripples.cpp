// Missiles that gather stacks of a buff on their caster, and missiles that spend them.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The first affect is for the unit that a missile reaches; at each arrival the caster gets the
/// others.
class SkillExecuter_5706 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        AffectOne(*target, AffectAt(0));
        for (size_t i = 1; i < skillExeInfo.affects.size() && executing(); ++i) {
          AffectOne(caster, skillExeInfo.affects[i]);
        }
        EndWhenIdle();
      });
    }
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
};

/// With stacks, the missiles go to random enemies instead: one, and one more for each stack. With
/// her talent, all that the caster deals meanwhile is critical and raised.
class StackSpender : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Arrive(Person& target) = 0;
  /// Returns how much the caster's chance of a critical hit weighs in the raise.
  virtual float CritWeight() const { return 1; }

  void OnExecute() override {
    Persons targets = Select();
    if (!Require(targets)) return;
    if (const int stacks = caster.personBuff.GetCountById(buffId); stacks > 0) {
      targets = PersonSelector::GetPersonsByRandom(InSight(Side::Other), stacks + 1);
    }
    for (Person* target : targets) {
      Shoot(effectPath, *target, speed).WhenOver([this, target] {
        Arrive(*target);
        EndWhenIdle();
      });
    }
    caster.personBuff.ClearBuffExecuterById(buffId);
  }

  void ListenToCaster() override {
    constexpr int kTalent = 5703;
    On(caster.PersonEvent.CreateHpDamageFront, [this](HpDamage& hit) {
      if (!HasSkill(kTalent)) return;
      if (!hit.dodge) hit.AddCrit();
      const float raise = caster.personModel.critPercent() * CritWeight() + 1;
      hit.SetValue(hit.value() + ToInt32(float(hit.value()) * raise));
    });
  }

  const int buffId = args.Int(0);
  const std::string effectPath = args.Text(1);
  const float speed = args.Float(2);
};

/// Each missile brings all of the affects.
class SkillExecuter_5701 final : public StackSpender {
 public:
  using StackSpender::StackSpender;

 private:
  void Arrive(Person& target) override { AffectAll(target); }
  float CritWeight() const override { return critPrt; }

  const float critPrt = args.Float(3);
};

/// The second affect follows where the first has changed the unit's share of life by more than a
/// mark.
class SkillExecuter_5705 final : public StackSpender {
 public:
  using StackSpender::StackSpender;

 private:
  void Arrive(Person& target) override {
    const float before = target.personModel.hpPrt();
    AffectOne(target, AffectAt(0));
    const bool follows = !target.dead() && target.personModel.hpPrt() - before > maxHpPrt;
    if (follows && executing()) AffectOne(target, AffectAt(1));
  }

  const float maxHpPrt = args.Float(3);
};

}  // namespace

void AddRipples(SkillExecuters& all) {
  all.Add<SkillExecuter_5706>(5706);
  all.Add<SkillExecuter_5701>(5701);
  all.Add<SkillExecuter_5705>(5705);
}

}  // namespace game
