// Triggers that answer hits from one kind of source.
#include "battle/effects/SkillTriggerEvt.h"

namespace game {
namespace {

class SourceTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  bool Passes(const HpDamage& hit) const {
    if (!Present(hit.creator)) return false;
    const bool isRanged = hit.creator->personModel.gModelInfo->isProjectileAttack();
    return (isRanged ? projectileAttack : closeAttack) && PassesStyle(hit.style) &&
           PassesType(hit.type);
  }
  // With `attack`, the flag for magic lets skills pass too.
  bool PassesStyle(AttackStyle style) const {
    if (attack) return style != AttackStyle::Skill || magic || skillAttack;
    return style != AttackStyle::Attack || !skillAttack;
  }
  // Only the first type that is off is kept out.
  bool PassesType(DamageType type) const {
    if (!physical) return type != DamageType::Physical;
    if (!magic) return type != DamageType::Magic;
    return holy || type != DamageType::Holy;
  }

  const bool projectileAttack = args.Flag(0), closeAttack = args.Flag(1);
  const bool attack = args.Flag(2), skillAttack = args.Flag(3);
  const bool physical = args.Flag(4), magic = args.Flag(5), holy = args.Flag(6);
};

/// Answers such a hit when it has hurt.
class SkillTriggerEvt_22 final : public SourceTrigger {
 public:
  using SourceTrigger::SourceTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (Passes(hit) && hit.value() >= 1) TriggerSkill(hit.creator);
    });
  }
};

/// Catches such a hit and answers it. It goes on answering any hit, until one of its kind misses.
class SkillTriggerEvt_55 final : public SourceTrigger {
 public:
  using SourceTrigger::SourceTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (!Passes(hit)) return;
      isHeDamage = hit.hit && hit.value() >= 1;
      if (isHeDamage) hit.Clear();
    });
    OnTarget(target.PersonEvent.BeHpDamageBack, [this](HpDamage& hit) {
      if (isHeDamage) TriggerSkill(hit.creator);
    });
  }

  bool isHeDamage = false;
};

}  // namespace

void AddParries(Triggers& all) {
  all.Add<SkillTriggerEvt_22>(22);
  all.Add<SkillTriggerEvt_55>(55);
}

}  // namespace game
