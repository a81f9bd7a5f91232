// Casts that stay, and wait for something to happen to a unit.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The caster gains full life for good, and burns some of it in beats, in a pause too, while he has
/// enough. What he deals to himself lands in full. It never ends by itself.
class SkillExecuter_3603 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (hit.creator == &caster) MakePlainHit(hit);
    });
  }

  void OnExecute() override {
    leastHp = float(caster.personModel.hpMax()) * minHpPrt;  // of the life before the gain
    if (affectStart) Burn();
    if (executing())
      AffectOne(caster, rows::Attribute(PersonAttriKeyWrite::HpMaxPct, maxHpPrt, true));
    Every(intervalTime, [this] { Burn(); }).RunsOn();
  }

  void Burn() {
    constexpr int kOfOwnFullLife = 3;
    if (float(caster.personModel.hp()) < leastHp) return;
    ShowOn(caster, effect);
    AffectOne(caster,
              rows::DamageByCode(kOfOwnFullLife, loseHpPrt, DamageType::Holy, 0, limitType, limit));
  }

  const EffectInfo effect = args.Effect(0, 1, 2);
  const bool affectStart = args.Int(4) == 1;  // argument 3 has no effect
  const float maxHpPrt = args.Float(5);
  const float intervalTime = args.Float(6);
  const float loseHpPrt = args.Float(7);
  const float minHpPrt = args.Float(8);
  const int limitType = args.Int(9);
  const float limit = args.Float(10);
  float leastHp = 0;
};

/// Changes the attack of the caster's side for good, and of its survivors once more when he has
/// fallen.
class SkillExecuter_3704 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.DieEnd, [this] {
      if (!ledThem) return;
      ChangeAttack(downAttach);
      Destroy();
    });
  }

  void OnExecute() override {
    ledThem = !caster.dead();
    ChangeAttack(upAttack);
  }

  void ChangeAttack(float share) {
    AffectOne(OfSide(Side::Self),
              rows::Attribute(PersonAttriKeyWrite::AttackDamagePct, share, true));
  }

  const float upAttack = args.Float(0), downAttach = args.Float(1);
  bool ledThem = false;
};

/// The caster gets the first affect, and whoever he dodges from then on the second. It never ends
/// by itself.
class SkillExecuter_4002 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (hit.dodge && Present(hit.creator)) AffectOne(*hit.creator, AffectAt(1));
    });
  }

  void OnExecute() override { AffectOne(caster, AffectAt(0)); }
};

enum class LastStand { Waiting, Struck, Standing };
constexpr float kLookAtKillerEvery = 0.2f;

/// The first deadly blow leaves the caster one point of life, and nothing hurts him for a while. If
/// his killer falls in that time he is healed; if not, he dies.
class SkillExecuter_5403 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    On(caster.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (phase != LastStand::Waiting || !hit.kill() || model.IsImmuneTo(hit.type)) return;
      phase = LastStand::Struck;
      hit.SetValue(model.hp() - 1);
      killer = hit.creator;
    });
    On(caster.PersonEvent.BeHpDamageBack, [this] {
      if (phase == LastStand::Struck) Stand();
    });
  }

  void Stand() {
    using enum Condition;
    phase = LastStand::Standing;
    KeepOn(caster, ownEffect);
    if (killer) KeepOn(*killer, killerEffect);
    HoldOn(caster, {ImmunePhysicalDamage, ImmuneMagicDamage, ImmuneHolyDamage});
    After(length, [this] { EndWith(0); });
    Every(kLookAtKillerEvery, [this] {
      if (killer && killer->dead()) EndWith(model.hp() + ToInt32(healShare * float(model.hpMax())));
    });
  }

  void EndWith(int hp) {
    model.SetHp(hp);
    Destroy();
  }

  const float length = args.Float(0), healShare = args.Float(1);
  const EffectInfo ownEffect = args.Effect(2, 3, 4), killerEffect = args.Effect(5, 6, 7);
  PersonModel& model = caster.personModel;
  LastStand phase = LastStand::Waiting;
  Person* killer = nullptr;
};

/// After a delay, and for a while, each target is affected whenever it has moved a set way. If all
/// are gone by then, it never ends by itself.
class SkillExecuter_48 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    After(delay, [=, this] {
      for (Person* target : targets) {
        if (Present(target)) Watch(*target);
      }
    });
  }

  void Watch(Person& target) {
    AniBase& watcher = PlayOn<AniFixedPointDistance>(Unseen(), {&target, distance, timeLength});
    watcher.returnGO = false;
    watcher.WhenHit([this](Person& unit) { AffectAll(unit); }).WhenOver([this] { EndWhenIdle(); });
  }

  const float delay = args.Float(0);
  const float timeLength = args.Float(1);
  const float distance = args.Float(2);
};

}  // namespace

void AddVigils(SkillExecuters& all) {
  all.Add<SkillExecuter_3603>(3603);
  all.Add<SkillExecuter_3704>(3704);
  all.Add<SkillExecuter_4002>(4002);
  all.Add<SkillExecuter_5403>(5403);
  all.Add<SkillExecuter_48>(48);
}

}  // namespace game
