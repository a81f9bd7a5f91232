// Triggers on attacks, kills and healing.
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/effects/shapes/TriggerParts.h"

namespace game {
namespace {

/// Fires after every so many normal attacks.
class SkillTriggerEvt_1 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.AttackEnd, [this, &target] {
      if (!counter.Counts()) return;
      TriggerSkill(&target);
      counter.Reset();
    });
  }

  HitCounter counter{args.Int(0)};
};

/// Fires at so many kills in one wave, and unless it clears its count, at each further one.
class SkillTriggerEvt_6 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Init() override {
    SkillTriggerEvt::Init();
    On(actor->battle.BattleEvent.RoundChange, [this] { counter.Reset(); });
  }
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.Kill, [this, &target] {
      if (!counter.Counts()) return;
      TriggerSkill(&target);
      if (clear) counter.Reset();
    });
  }

  HitCounter counter{args.Int(0)};
  const bool clear = args.Flag(1);
};

/// Answers a normal attack that has done no harm.
class SkillTriggerEvt_14 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpDamageBack, [this](HpDamage& damage) {
      if (!Present(damage.creator) || damage.style != AttackStyle::Attack) return;
      if (damage.value() == 0) TriggerSkill(damage.creator);
    });
  }
};

/// Fires when a skill heals the unit.
class SkillTriggerEvt_20 : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpHealingBack, [this, &target](HpHealing& healing) {
      if (healing.style == AttackStyle::Skill) TriggerSkill(&target);
    });
  }
};

/// The same under a second number.
class SkillTriggerEvt_21 final : public SkillTriggerEvt_20 {
 public:
  using SkillTriggerEvt_20::SkillTriggerEvt_20;
};

class EveryStyleTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  bool Counts(AttackStyle style) const {
    return style == AttackStyle::Attack ? !excludedAttack : !excludedSkill;
  }

  const bool excludedAttack = args.Flag(0), excludedSkill = args.Flag(1);
};

/// Follows up every hit that the unit deals, a dodged one too, on the same victim.
class SkillTriggerEvt_43 final : public EveryStyleTrigger {
 public:
  using EveryStyleTrigger::EveryStyleTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this](HpDamage& damage) {
      if (Counts(damage.style)) TriggerSkill(damage.target);
    });
  }
};

/// Follows up every healing that the unit gives, on the same patient.
class SkillTriggerEvt_44 final : public EveryStyleTrigger {
 public:
  using EveryStyleTrigger::EveryStyleTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpHealingBack, [this](HpHealing& healing) {
      if (Counts(healing.style)) TriggerSkill(healing.target);
    });
  }
};

}  // namespace

void AddBlows(Triggers& all) {
  all.Add<SkillTriggerEvt_1>(1);
  all.Add<SkillTriggerEvt_6>(6);
  all.Add<SkillTriggerEvt_14>(14);
  all.Add<SkillTriggerEvt_20>(20);
  all.Add<SkillTriggerEvt_21>(21);
  all.Add<SkillTriggerEvt_43>(43);
  all.Add<SkillTriggerEvt_44>(44);
}

}  // namespace game
