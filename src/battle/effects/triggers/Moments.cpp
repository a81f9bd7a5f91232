// Triggers on the turns of a unit's life.
#include "battle/effects/SkillTriggerEvt.h"

namespace game {
namespace {

/// Fires before a deadly hit lands.
class SkillTriggerEvt_8 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpDamageFront, [this, &target](HpDamage& damage) {
      if (damage.kill()) TriggerSkill(&target);
    });
  }
};

/// Fires when the unit has fallen.
class SkillTriggerEvt_9 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.DieEnd, [this, &target] {
      if (containNoSave || target.saveAfterDie) TriggerSkill(&target);
    });
  }

  const bool containNoSave = args.Flag(0);  // also a called being that leaves no body
};

/// Fires when the unit enters the battle.
class SkillTriggerEvt_10 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.Init, [this, &target] { TriggerSkill(&target); });
  }
};

/// Fires when the unit starts to walk.
class SkillTriggerEvt_16 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.MoveStart, [this, &target] { TriggerSkill(&target); });
  }
};

/// Fires before the unit fells somebody who still has much of his life.
class SkillTriggerEvt_35 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageFront, [this, &target](HpDamage& damage) {
      if (damage.kill() && damage.target->personModel.hpPrt() >= hpPrecent) TriggerSkill(&target);
    });
  }

  const float hpPrecent = args.Float(0);
};

}  // namespace

void AddMoments(Triggers& all) {
  all.Add<SkillTriggerEvt_8>(8);
  all.Add<SkillTriggerEvt_9>(9);
  all.Add<SkillTriggerEvt_10>(10);
  all.Add<SkillTriggerEvt_16>(16);
  all.Add<SkillTriggerEvt_35>(35);
}

}  // namespace game
