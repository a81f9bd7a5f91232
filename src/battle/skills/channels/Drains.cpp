// Casts that draw life out of their targets and into the caster.
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {
namespace {

/// `code` tells what the amount is measured on.
float Drained(int code, float factor, Person& caster, Person& target) {
  using enum Amount;
  static const AmountCodes codes(
      {Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, DistanceTimesAttack, LastHurt});
  return codes.Evaluate(NumberText(code), factor, &caster, target);
}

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
      ForEach(targets, [this](Person& target) { Drain(target); });
    }).RunsOn();
  }

  void Drain(Person& target) {
    const float amount = Drained(damageType, damageValue, caster, target);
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

  const EffectInfo loopEffect = args.Effect(0, 1, 2), healEffect = args.Effect(3, 4, 5);
  const EffectInfo createEffect = args.Effect(6, 7, 8);
  const float minusHpAffectTime = args.Float(9);
  const float AddHpAffectTime = args.Float(10);  // within the second effect; 0 = never
  const int damageType = args.Int(11);
  const float damageValue = args.Float(12);
  const float damageValuePrt = args.Has(13) ? args.Float(13) : 1;
  float alldamage = 0;
};

/// Wisps that fly from wounds to the caster. Each heals him by a share of the latest wound, whoever
/// took it.
struct Wisps {
  AniBase& Send(Person& target, const HpDamage& wound) {
    Person& caster = cast.caster;
    const Vector3 start = target.personAttachments.GetBodyBattlePoint();
    const Vector3 end =
        caster.personAttachments.GetBattlePoint(AttachmentDef::Weapon1) + Vector3(0, 1, 0);
    latestWound = wound.value();
    return cast.Play<AniTwoPointStraight>(hpEffectPath, {start, end, speed}).WhenOver([this] {
      if (latestWound != 0) cast.Heal(cast.caster, upHpPrt * float(latestWound));
      Scope::ShowOn(cast.caster, healEffect);
    });
  }

  SkillExecuter& cast;
  const ExeArgs& args;
  const std::string hpEffectPath = args.Text(7);
  const float speed = args.Float(8);
  const EffectInfo healEffect = args.Effect(9, 10, 11);
  const float upHpPrt = args.Float(17);
  int latestWound = 0;
};

/// The caster holds his pose and hurts his targets in beats. From each wound a wisp flies back.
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
    const auto drain = [this](Person& target) { Drain(target); };
    const auto tick = [=, this](int) { ForEachLiving(targets, drain); };
    ticks = Repeat(damageCount, damageInterval, tick, [this] { CloseIfDone(); });
  }

  void Drain(Person& target) {
    ShowAt(target, hitEffect);
    AffectAll(target);
    const float amount = damagePrt * float(caster.personModel.attackDamage());
    wisps.Send(target, Hurt(target, amount, damageType)).WhenOver([this] { CloseIfDone(); });
  }

  void CloseIfDone() {
    if (ticks.IsPending() || MotionsUnderWay() > 0) return;
    shown.Release();
    if (!caster.dead()) After(PlayOnce(actionC), [this] { Destroy(); });
  }

  const std::string actionB = args.Text(0), actionC = args.Text(12);  // during it, and to close
  const EffectInfo loopEffect{args.Text(1), args.Int(2), -1};         // argument 3 has no effect
  const EffectInfo hitEffect = args.Effect(4, 5, 6);
  const int damageCount = args.Int(13);
  const float damageInterval = args.Float(14), damagePrt = args.Float(15);
  const DamageType damageType = args.Get<DamageType>(16);
  Wisps wisps{*this, args};
  Holding shown;
  Wait ticks;
};

}  // namespace

void AddDrains(SkillExecuters& all) {
  all.Add<SkillExecuter_3602>(3602);
  all.Add<SkillExecuter_5901>(5901);
}

}  // namespace game
