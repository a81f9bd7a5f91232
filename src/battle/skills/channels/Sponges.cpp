// Casts that soak up a share of each hit.
#include "battle/effects/shapes/Hits.h"
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// The caster channels while he soaks up the hits on some units, and closes with a second clip.
class Sponge : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Soak(HpDamage& hit) = 0;

  /// Returns the effect that shows meanwhile.
  Ref<Object> Channel(const Persons& wards) {
    PlayLoop(actionA);
    const Ref<Object> shown = ShowOn(caster, effectA);
    if (shown) effectAGO = shown->Get<Loan>();
    for (Person* ward : wards) {
      onWards.On(ward->PersonEvent.BeHpDamageFront, [this](HpDamage& hit) { Soak(hit); });
    }
    return shown;
  }

  /// Returns the length of the second clip. The soaking goes on until `onWards` is cleared.
  float Close() {
    if (effectAGO) effectAGO->Return();
    return PlayOnce(actionB);
  }

  const std::string actionA = args.Text(0), actionB = args.Text(3);
  const EffectInfo effectA = args.Effect(1, 2), effectB = args.Effect(4, 5);
  float damage = 0;  // soaked up so far
  Ref<Loan> effectAGO;
  Listeners onWards{this};
};

/// Stores a share of each hit, then strikes back with it.
class StoreAndRelease : public Sponge {
 public:
  using Sponge::Sponge;

 protected:
  virtual Persons Guarded() { return {&caster}; }
  virtual void Release() = 0;

  void OnExecute() override {
    After(absorbLength, [this] { BeginRelease(); });
    Channel(Guarded());
    AffectAll(ListOf(&caster));
  }

  void Soak(HpDamage& hit) override {
    damage += float(ToInt32(absorbPrt * float(hit.value())));
    ScaleHit(hit, 1 - absorbPrt);
  }

  void BeginRelease() {
    constexpr float kDelay = 0.1f;  // in which it still absorbs
    const float length = Close();
    ShowOn(caster, effectB);
    After(kDelay, [this] {
      onWards.Clear();
      Release();
    });
    After(length, [this] { Destroy(); });
  }

  void HurtEach(const Persons& victims, float amount) {
    ForEachLiving(victims, [&](Person& victim) { Hurt(victim, amount, DamageType::Physical); });
  }

  Persons AttackTarget() { return ListOf(IfInSight(caster, FindAttackTarget(caster))); }

  const float absorbLength = args.Float(6);
  const float percent = args.Float(7);  // of the store, at the release
  const float absorbPrt = args.Float(8);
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

/// While the caster channels, his wards take only a share of each hit. He then hurls the rest at
/// his enemies, split among them. It ends by itself only if his whole side has fallen.
class SkillExecuter_7101 final : public Sponge {
 public:
  using Sponge::Sponge;

 private:
  void OnExecute() override {
    After(absorbLength, [this] { Hurl(); });
    Keep(Channel(Select()));
    if (executing()) AffectAll(caster);
  }

  void Soak(HpDamage& hit) override {
    hit.absorb = true;
    if (hit.value() == 0) return;
    damage += (1 - absorbDamagePrt) * float(hit.value());
    ScaleHit(hit, absorbDamagePrt);
  }

  /// He goes on absorbing until the release or the end of the clip, whichever comes first.
  void Hurl() {
    const float length = Close();
    KeepOn(caster, effectB);
    After(delayTime, [this] {
      StopAbsorbDamage();
      const Persons enemies = executing() ? InSight(Side::Other) : Persons();
      for (Person* enemy : enemies)
        Hurt(*enemy, damage * percent / float(enemies.size()), DamageType::Physical);
    });
    After(length, [this] {
      StopLoop();
      StopAbsorbDamage();
    });
  }
  void StopAbsorbDamage() { OfSide(Side::Self).empty() ? Destroy() : onWards.Clear(); }

  const float absorbDamagePrt = args.Float(6);  // the share that still reaches a ward
  const float absorbLength = args.Float(7), delayTime = args.Float(8);
  const float percent = args.Float(9);  // of what he has gathered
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
    damage += AbsorbShare(hit, damageAbsorbPrt, maxDamage - damage);
    ShowOn(*target, effectB);
    if (damage >= maxDamage) Destroy();
  }

  const std::string effectAPath = args.Text(0);
  const float speed = args.Float(1);
  const EffectInfo effectB{args.Text(2), int(AttachmentDef::Foot), args.Float(3)};  // at each hit
  const std::string actionB = args.Text(4);
  const float damageAbsorbPrt = args.Float(5), maxHpAbsorbPrt = args.Float(6);
  const float absorbLength = args.Float(7);
  Person* target = nullptr;
  int maxDamage = 0, damage = 0;
};

}  // namespace

void AddSponges(SkillExecuters& all) {
  all.Add<SkillExecuter_1601>(1601);
  all.Add<SkillExecuter_1605>(1605);
  all.Add<SkillExecuter_106105>(106105);
  all.Add<SkillExecuter_7101>(7101);
  all.Add<SkillExecuter_100011>(100011);
}

}  // namespace game
