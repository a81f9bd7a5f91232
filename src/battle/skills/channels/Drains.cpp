// Casts that draw life out of their targets and into the caster.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// While one effect shows on the caster his targets take holy damage, in a pause too; during a
/// second he heals by a share of the sum. If he is dead by then, it never ends by itself.
class SkillExecuter_3602 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    PlayOnBody(caster, loopEffect).WhenOver([this] {
      if (!caster.dead()) Drink();
    });
    After(minusHpAffectTime, [=, this] {
      for (Person* target : targets) {
        if (executing() && Present(target)) Drain(*target);
      }
    }).RunsOn();
  }

  void Drain(Person& target) {
    using enum Amount;
    static const AmountCodes codes(
        {Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, DistanceTimesAttack, LastHurt});
    const float amount = codes.Evaluate(NumberText(damageType), damageValue, &caster, target);
    alldamage += amount;
    if (&target == &caster) Once(caster.PersonEvent.BeHpDamageBack, MakePlainHit);
    AffectOne(target, rows::FixedDamage(amount, DamageType::Holy));
    ShowAt(target, createEffect);
  }

  void Drink() {
    PlayOnBody(caster, healEffect, AddHpAffectTime).WhenOver([this] { Destroy(); }).WhenHit([this] {
      if (alldamage != 0)
        AffectOne(caster, rows::Heal(rows::HealBy::Fixed, 0, alldamage * damageValuePrt));
    });
  }

  const EffectInfo loopEffect = args.Effect(0, 1, 2);
  const EffectInfo healEffect = args.Effect(3, 4, 5);
  const EffectInfo createEffect = args.Effect(6, 7, 8);
  const float minusHpAffectTime = args.Float(9);
  const float AddHpAffectTime = args.Float(10);  // within the second effect; 0 = never
  const int damageType = args.Int(11);           // what the damage is measured on
  const float damageValue = args.Float(12);
  const float damageValuePrt = args.Has(13) ? args.Float(13) : 1;
  float alldamage = 0;
};

/// The caster holds his pose and hurts his targets in beats. From each wound a wisp flies back and
/// heals him, by a share of the latest wound, whoever took it.
class SkillExecuter_5901 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    shown = KeepOn(caster, loopEffect);
    PlayLoop(actionB);
    caster.clips.Stop();
    const auto tick = [=, this](int) {
      for (Person* target : targets) {
        if (executing() && !target->dead()) Drain(*target);
      }
    };
    ticks = Repeat(damageCount, damageInterval, tick, [this] { CloseIfDone(); });
  }

  void Drain(Person& target) {
    const Vector3 start = target.personAttachments.GetBodyBattlePoint();
    const Vector3 end =
        caster.personAttachments.GetBattlePoint(AttachmentDef::Weapon1) + Vector3(0, 1, 0);
    ShowAt(target, hitEffect);
    AffectAll(target);
    latestWound =
        Hurt(target, damagePrt * float(caster.personModel.attackDamage()), damageType).value();
    Play<AniTwoPointStraight>(hpEffectPath, {start, end, speed}).WhenOver([this] {
      if (latestWound != 0) Heal(caster, upHpPrt * float(latestWound));
      ShowOn(caster, healEffect);
      CloseIfDone();
    });
  }

  void CloseIfDone() {
    if (ticks.IsPending() || MotionsUnderWay() > 0) return;
    shown.Release();
    if (!caster.dead()) After(PlayOnce(actionC), [this] { Destroy(); });
  }

  const std::string actionB = args.Text(0), actionC = args.Text(12);  // during it, and to close
  const EffectInfo loopEffect{args.Text(1), args.Int(2), -1};         // argument 3 has no effect
  const EffectInfo hitEffect = args.Effect(4, 5, 6);
  const std::string hpEffectPath = args.Text(7);
  const float speed = args.Float(8);
  const EffectInfo healEffect = args.Effect(9, 10, 11);
  const int damageCount = args.Int(13);
  const float damageInterval = args.Float(14);
  const float damagePrt = args.Float(15);
  const DamageType damageType = args.Get<DamageType>(16);
  const float upHpPrt = args.Float(17);
  Holding shown;
  Wait ticks;
  int latestWound = 0;
};

}  // namespace

void AddDrains(SkillExecuters& all) {
  all.Add<SkillExecuter_3602>(3602);
  all.Add<SkillExecuter_5901>(5901);
}

}  // namespace game
