// Triggers that count casts and then roll by their size.
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/effects/shapes/TriggerParts.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {
namespace {

/// Its arguments begin with how many events it takes and which skills count; a `BallRoll` follows.
/// After a failed roll the count stays, so that the next event rolls again.
class CastCountTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  bool CountsAndRolls(int multiple) { return counter.Counts() && roll.Passes(multiple); }
  void Fire(Person& trigger, int multiple) {
    TriggerSkill(&trigger, roll.Size(multiple));
    counter.Reset();
  }
  /// Reads one share of life for each size from the three arguments behind the roll.
  bool IsWeakEnough(const Person& unit, int multiple) const {
    return unit.personModel.hpPrt() <= args.Float(ByMultiple(multiple, 6, 7, 8));
  }

  /// Calls the handler for each unit that a matching cast affects.
  void OnAffected(Person& target, const SkillFilter& skills,
                  std::function<void(Person&, int)> handler) {
    OnTarget(target.PersonEvent.ExecuteSkillAffectTargetBack,
             [=, this, &skills](const SkillDetailInfo& skill, int multiple, Person& unit, auto*) {
               if (skills.Matches(&skill) && CountsAndRolls(multiple)) handler(unit, multiple);
             });
  }

  HitCounter counter{args.Int(0)};
  const BallRoll roll{args, 2};
};

/// Follows up on a unit that a skill has affected.
class SkillTriggerEvt_27 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnAffected(target, skills, [this](Person& unit, int multiple) { Fire(unit, multiple); });
  }

  const SkillFilter skills{args, 1, SkillFilter::ZeroIsBallSkill};
};

/// The same, when that unit is weak.
class SkillTriggerEvt_31 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnAffected(target, skills, [this](Person& unit, int multiple) {
      if (!unit.destroyed() && IsWeakEnough(unit, multiple)) Fire(unit, multiple);
    });
  }

  const SkillFilter skills{args, 1, SkillFilter::ZeroIsBallSkill};
};

/// The same, when the caster is weak.
class SkillTriggerEvt_32 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnAffected(target, skills, [this, &target](Person& unit, int multiple) {
      if (IsWeakEnough(target, multiple)) Fire(unit, multiple);
    });
  }

  const SkillFilter skills{args, 1};
};

/// Fires when a cast begins.
class SkillTriggerEvt_28 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillStart,
             [this, &target](const SkillDetailInfo& skill, int multiple, Person*) {
               if (skills.Matches(&skill) && CountsAndRolls(multiple)) Fire(target, multiple);
             });
  }

  const SkillFilter skills{args, 1, SkillFilter::OneIsGreatSkill};
};

/// Fires when a cast has ended unbroken.
class SkillTriggerEvt_29 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillEnd,
             [this, &target](const SkillDetailInfo& skill, int multiple) {
               if (skills.Matches(&skill) && CountsAndRolls(multiple)) Fire(target, multiple);
             });
  }

  const SkillFilter skills{args, 1, SkillFilter::OneIsGreatSkill};
};

/// After a cast, goes for its own unit's foe when that one is weak.
class SkillTriggerEvt_34 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillEnd,
             [this](const SkillDetailInfo& skill, int multiple) {
               if (!skills.Matches(&skill) || !CountsAndRolls(multiple)) return;
               Person* foe = actor->attackTarget();
               if (Living(foe) && IsWeakEnough(*foe, multiple)) Fire(*foe, multiple);
             });
  }

  const SkillFilter skills{args, 1};
};

/// Fires when a cast of one kind of skill has ended.
class SkillTriggerEvt_57 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillEnd,
             [this, &target](const SkillDetailInfo& skill, int multiple) {
               const SkillInfo* row = skill.skillInfo();
               if (!row || row->use_type != skillType) return;
               if (CountsAndRolls(multiple)) Fire(target, multiple);
             });
  }

  const SkillType skillType = args.Get<SkillType>(1);
};

/// Follows up the hits of a skill: the critical ones, or the others.
class SkillTriggerEvt_36 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style != AttackStyle::Skill || !skills.Matches(hit.skillDetailInfo)) return;
      if (hit.crit == crit && CountsAndRolls(hit.skillMultiple))
        Fire(*hit.target, hit.skillMultiple);
    });
  }

  const SkillFilter skills{args, 1};
  const bool crit = args.Flag(6);
};

/// Follows up the healing of a skill: the critical ones, or the others.
class SkillTriggerEvt_37 final : public CastCountTrigger {
 public:
  using CastCountTrigger::CastCountTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpHealingBack, [this](HpHealing& healing) {
      const int multiple = healing.skillMultiple;
      if (healing.style != AttackStyle::Skill || !skills.Matches(healing.skillDetailInfo)) return;
      if (healing.crit == crit && CountsAndRolls(multiple)) Fire(*healing.target, multiple);
    });
  }

  const SkillFilter skills{args, 1};
  const bool crit = args.Flag(6);
};

}  // namespace

void AddCastCounts(Triggers& all) {
  all.Add<SkillTriggerEvt_27>(27);
  all.Add<SkillTriggerEvt_31>(31);
  all.Add<SkillTriggerEvt_32>(32);
  all.Add<SkillTriggerEvt_28>(28);
  all.Add<SkillTriggerEvt_29>(29);
  all.Add<SkillTriggerEvt_34>(34);
  all.Add<SkillTriggerEvt_57>(57);
  all.Add<SkillTriggerEvt_36>(36);
  all.Add<SkillTriggerEvt_37>(37);
}

}  // namespace game
