// Casts in which the caster lies in wait.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Vanishes, beyond all harm, while an effect plays at a point; back again, he takes the first
/// affect.
class SkillExecuter_1402 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    using enum Condition;
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    Show<AniFixedPointOnce>(RiseeffectPath, {.pt = pt, .length = effectTime});
    After(effectTime, [this] { Reappear(); });
    hidden = HoldOn(caster, {Invisible, ImmunePhysicalDamage, ImmuneMagicDamage, ImmuneHolyDamage});
  }

  void Reappear() {
    hidden.Release();
    if (skillExeInfo.hasActionRise() && !caster.dead()) PlayOnce(skillExeInfo.actionRiseName);
    ShowOn(caster, effect);
    AffectOne(ListOf(&caster), AffectAt(0));
    Destroy();
  }

  const std::string RiseeffectPath = args.Text(0);
  const EffectInfo effect = args.Effect(1, 2);
  const float effectTime = args.Float(3);
  Holding hidden;
};

/// Takes the affects himself and waits; then he strikes each target, through an effect that follows
/// it or at once.
class SkillExecuter_1802 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    AffectAll(caster);
    After(stealthTime, [this] { caster.dead() ? Break() : Spring(); });
  }

  void Spring() {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    const AffectInfo strike = rows::Damage(phyDamagePrt);
    for (Person* target : targets) {
      const float length = std::max(effectLength, PlayOnce(actionName));
      if (effectPath.empty()) {
        AffectOne(ListOf(target), strike);
        continue;
      }
      Play<AniFollowPersonOnceFixedTime>(effectPath, {target, length, affectTime})
          .WhenHit([=, this](Person& unit) { AffectOne(unit, strike); })
          .WhenOver([this] { EndWhenIdle(); });
    }
    if (effectPath.empty()) Destroy();
  }

  const float stealthTime = args.Float(0);
  const std::string actionName = args.Text(1);
  const std::string effectPath = args.Text(2);
  const float effectLength = args.Float(3);  // at least as long as the clip
  const float affectTime = args.Float(4);
  const float phyDamagePrt = args.Float(5);
};

}  // namespace

void AddAmbushes(SkillExecuters& all) {
  all.Add<SkillExecuter_1402>(1402);
  all.Add<SkillExecuter_1802>(1802);
}

}  // namespace game
