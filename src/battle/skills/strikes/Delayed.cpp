// Casts that mark their targets first and strike a while later.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Strikes after a wait those whom it chose at the start, wherever they are by then.
class SkillExecuter_24 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    After(affectTime, [=, this] {
      AffectAll(targets);
      Destroy();
    });
  }

  const float affectTime = args.Float(0);
};

/// Applies the first affect at once, and after a wait the second, to those whom it finds then.
class SkillExecuter_1905 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    AffectOne(Select(), AffectAt(0));
    After(intervalTime, [this] {
      if (skillExeInfo.affects.size() > 1) AffectOne(Select(), AffectAt(1));
      Destroy();
    }).RunsOn();
  }

  const float intervalTime = args.Float(0);
};

/// Something clings to each target. On those who live to see it, it bursts over their own side.
class SkillExecuter_1406 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (target->dead()) continue;
      PlayOnBody(*target, loopEffect).WhenOver([this, target] {
        target->dead() ? EndWhenIdle() : Burst(*target);
      });
    }
    EndWhenIdle();
  }

  void Burst(Person& target) {
    PlayOnBody(target, effect, affectTime)
        .WhenHit([this](Person& centre) {
          const Persons comrades = centre.GetPersonsBySide(Side::Self, true, false);
          AffectAll(PersonSelector::GetPersonsByCenterRadius(comrades, centre.x(), radius));
        })
        .WhenOver([this] { EndWhenIdle(); });
  }

  const EffectInfo loopEffect = args.Effect(0, 1, 2);
  const EffectInfo effect = args.Effect(3, 4, 5);
  const float affectTime = args.Float(6);  // 0 = it never strikes
  const float radius = args.Float(7);
};

/// An effect comes down where each target stands; the damage may pass all defences.
class SkillExecuter_1505 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    targets = Select();
    if (!Require(targets)) return;
    for (const Person* target : targets) {
      Play<AniFixedPointOnce>(effectPath, {.pt = target->position(), .length = effectLength})
          .WhenOver([this] { EndWhenIdle(); });
    }
    NowOrAfter(affectTime, [this] { Strike(); });
  }

  void Strike() {
    const float amount = damagePrt * float(caster.personModel.attackDamage());
    for (Person* target : targets) {
      if (!executing() || target->dead()) continue;
      Hurt(*target, amount, RollBelow(ingoreDefense) ? DamageType::Holy : DamageType::Physical);
    }
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const float affectTime = args.Float(2);
  const float damagePrt = args.Float(3);
  const float ingoreDefense = args.Float(4);  // the chance of it
  Persons targets;
};

}  // namespace

void AddDelayed(SkillExecuters& all) {
  all.Add<SkillExecuter_24>(24);
  all.Add<SkillExecuter_1905>(1905);
  all.Add<SkillExecuter_1406>(1406);
  all.Add<SkillExecuter_1505>(1505);
}

}  // namespace game
