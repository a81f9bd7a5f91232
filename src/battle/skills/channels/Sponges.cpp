// Casts that soak up a share of each hit.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// The caster channels and stores a share of the hits on some units, then strikes back with it.
class StoreAndRelease : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual Persons Guarded() { return {&caster}; }
  virtual void Release() = 0;

  void OnExecute() override {
    After(absorbLength, [this] { BeginRelease(); });
    PlayLoop(actionA);
    if (const Ref<Object> shown = ShowOn(caster, effectA)) effectAGO = shown->Get<Loan>();
    for (Person* unit : Guarded()) {
      onGuarded.On(unit->PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
        damage += float(ToInt32(absorbPrt * float(hit.value())));
        hit.SetValue(ToInt32((1 - absorbPrt) * float(hit.value())));
      });
    }
    AffectAll(ListOf(&caster));
  }

  void BeginRelease() {
    constexpr float kDelay = 0.1f;  // in which it still absorbs
    if (effectAGO) effectAGO->Return();
    const float length = PlayOnce(actionB);
    ShowOn(caster, effectB);
    After(kDelay, [this] {
      onGuarded.Clear();
      Release();
    });
    After(length, [this] { Destroy(); });
  }

  void HurtEach(const Persons& victims, float amount) {
    for (Person* victim : victims) {
      if (executing() && !victim->dead()) Hurt(*victim, amount, DamageType::Physical);
    }
  }

  Persons AttackTarget() { return ListOf(IfInSight(caster, FindAttackTarget(caster))); }

  const std::string actionA = args.Text(0);
  const EffectInfo effectA = args.Effect(1, 2);
  const std::string actionB = args.Text(3);
  const EffectInfo effectB = args.Effect(4, 5);
  const float absorbLength = args.Float(6);
  const float percent = args.Float(7);  // of the store, at the release
  const float absorbPrt = args.Float(8);
  float damage = 0;
  Ref<Loan> effectAGO;
  Listeners onGuarded{this};
};

/// Gives what he took to his attack target, up to a share of his full life.
class SkillExecuter_1601 final : public StoreAndRelease {
 public:
  using StoreAndRelease::StoreAndRelease;

 private:
  void OnExecute() override {
    StoreAndRelease::OnExecute();
    if (immuneControl) HoldOn(caster, {Condition::ImmuneControl});
  }

  void Release() override {
    const float cap = ReflectDamageArg * float(caster.personModel.hpMax());
    HurtEach(AttackTarget(), std::min(damage * percent, cap));
  }

  const float ReflectDamageArg = args.Float(9);
  const bool immuneControl = args.Flag(10);
};

/// The same up to a share of the life that he has left. Without a target he spreads more over all
/// enemies.
class SkillExecuter_1605 final : public StoreAndRelease {
 public:
  using StoreAndRelease::StoreAndRelease;

 private:
  void Release() override {
    Persons victims = AttackTarget();
    const float share = victims.empty() ? percent + percent * upDamagePrt : percent;
    if (victims.empty()) victims = InSight(Side::Other);
    const float total = std::min(damage * share, capPrt * float(caster.personModel.hp()));
    if (!victims.empty()) HurtEach(victims, total / float(victims.size()));
  }

  const float upDamagePrt = args.Float(9);
  const float capPrt = args.Float(10);
};

/// Shelters one group, and gives the whole store to each of a second.
class SkillExecuter_106105 final : public StoreAndRelease {
 public:
  using StoreAndRelease::StoreAndRelease;

 private:
  Persons Guarded() override { return Select(0); }
  void Release() override { HurtEach(Select(1), damage * percent); }
};

/// A combo: a missile brings the first partner a shield, which takes a share of each hit until it
/// is full or its time is up.
class SkillExecuter_100011 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    target = comboPersons.empty() ? nullptr : comboPersons.front();
    if (!Living(target)) return Destroy();
    maxDamage = ToInt32(maxHpAbsorbPrt * float(target->personModel.hpMax()));
    Shoot(effectAPath, *target, speed).WhenOver([this] { target->dead() ? Destroy() : Raise(); });
  }

  void Raise() {
    On(target->PersonEvent.BeHpDamageFront, [this](HpDamage& hit) { Absorb(hit); });
    On(target->PersonEvent.DieStart, [this] { Destroy(); });
    if (!actionB.empty() && !target->actionSkill.riseingOrLooping()) {
      target->actionSkill.PlayLoop(*this, actionB);
      Holding pose = AtEnd([this] { target->actionSkill.StopLoop(*this); });
      After(target->clips.Length(actionB), [pose]() mutable { pose.Release(); });
    }
    AffectAll(*target);
    After(absorbLength, [this] { Destroy(); });
  }

  void Absorb(HpDamage& hit) {
    if (hit.value() <= 0 || maxDamage < 1) return;
    const int absorbed =
        std::min(maxDamage - damage, ToInt32(damageAbsorbPrt * float(hit.value())));
    damage += absorbed;
    hit.SetValue(hit.value() - absorbed);
    if (absorbed > 0) hit.absorb = true;
    ShowOn(*target, effectB);
    if (damage >= maxDamage) Destroy();
  }

  const std::string effectAPath = args.Text(0);
  const float speed = args.Float(1);
  const EffectInfo effectB{args.Text(2), int(AttachmentDef::Foot), args.Float(3)};  // at each hit
  const std::string actionB = args.Text(4);
  const float damageAbsorbPrt = args.Float(5);
  const float maxHpAbsorbPrt = args.Float(6);
  const float absorbLength = args.Float(7);
  Person* target = nullptr;
  int maxDamage = 0, damage = 0;
};

}  // namespace

void AddSponges(SkillExecuters& all) {
  all.Add<SkillExecuter_1601>(1601);
  all.Add<SkillExecuter_1605>(1605);
  all.Add<SkillExecuter_106105>(106105);
  all.Add<SkillExecuter_100011>(100011);
}

}  // namespace game
