// Triggers that follow up one hit or cast, without counting.
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/effects/shapes/TriggerParts.h"

namespace game {
namespace {

/// Follows up on an affected unit that carries enough stacks of a buff.
class SkillTriggerEvt_39 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillAffectTargetBack,
             [this](const SkillDetailInfo& skill, int multiple, Person& unit, auto*) {
               if (!skills.Matches(&skill) || !roll.Passes(multiple)) return;
               if (unit.personBuff.GetCountById(buffId) < buffCount) return;
               TriggerSkill(&unit, roll.Size(multiple));
             });
  }

  const int buffId = args.Int(0), buffCount = args.Int(1);
  const SkillFilter skills{args, 2};
  const BallRoll roll{args, 3};
};

/// Fires when a cast begins while its own unit carries one of some buffs.
class SkillTriggerEvt_49 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillStart,
             [this, &target](const SkillDetailInfo& skill, int multiple, Person*) {
               if (skill.id != skillID || !actor->personBuff.HasBuffs(buffIds)) return;
               if (roll.Passes(multiple)) TriggerSkill(&target, roll.Size(multiple));
             });
  }

  const int skillID = args.Int(0);
  const std::vector<int> buffIds = args.Ints(1);
  const BallRoll roll{args, 2};
};

/// Follows up on an affected unit, with a chance of its own for each skill and size.
class SkillTriggerEvt_56 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.ExecuteSkillAffectTargetBack,
             [this](const SkillDetailInfo& skill, int multiple, Person& unit, auto*) {
               const std::optional<size_t> place = skills.PlaceOf(skill.id);
               if (!place) return;
               const int list = ByMultiple(multiple, 1, 2, 3);
               const std::vector<float> chances = args.Floats(list);
               if (*place >= chances.size()) return args.Complain(list, "a chance is missing");
               if (Roll(chances[*place]))
                 TriggerSkill(&unit, ownMultiple != 0 ? ownMultiple : multiple);
             });
  }

  const SkillFilter skills{args, 0};
  const int ownMultiple = args.Int(4);
};

/// Fires where a skill has killed; the dead unit is its trigger.
class SkillTriggerEvt_40 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (hit.style != AttackStyle::Skill || !skills.Matches(hit.skillDetailInfo)) return;
      if (!hit.kill() || !roll.Passes(hit.skillMultiple)) return;
      TriggerSkill(hit.target, roll.Size(hit.skillMultiple));
    });
  }

  const SkillFilter skills{args, 0};
  const BallRoll roll{args, 1};
};

/// Follows up a critical hit of one skill.
class SkillTriggerEvt_48 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (!hit.crit || !hit.skillDetailInfo || hit.skillDetailInfo->id != skillID) return;
      if (roll.Passes(hit.skillMultiple)) TriggerSkill(hit.target, roll.Size(hit.skillMultiple));
    });
  }

  const int skillID = args.Int(0);
  const BallRoll roll{args, 1};
};

/// Follows up a hit of one skill on a unit that carries one of some buffs.
class SkillTriggerEvt_50 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this](HpDamage& hit) {
      if (!hit.skillDetailInfo || hit.skillDetailInfo->id != skillID) return;
      if (hit.target->personBuff.HasBuffs(buffIds) && Roll(probability)) TriggerSkill(hit.target);
    });
  }

  const int skillID = args.Int(0);
  const std::vector<int> buffIds = args.Ints(1);
  const float probability = args.Float(2);
};

/// Fires when the unit kills with a normal attack or a listed skill; "0" lists its own ball skill.
/// Its first two arguments have no effect.
class SkillTriggerEvt_54 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this, &target](HpDamage& hit) {
      if (!hit.kill() || (hit.style != AttackStyle::Attack && !IsListed(target, hit))) return;
      // A normal attack has no size, and counts as one ball.
      const int multiple = std::max(hit.skillMultiple, 1);
      if (roll.Passes(multiple)) TriggerSkill(&target, roll.Size(multiple));
    });
  }

  bool IsListed(const Person& killer, const HpDamage& hit) const {
    if (!skills.IsZero()) return skills.Matches(hit.skillDetailInfo);
    const SkillTrigger* ballSkill = killer.personSkill.GetSkillExecuterisActive3();
    return ballSkill && ballSkill->skillDetailInfo == hit.skillDetailInfo;
  }

  const SkillFilter skills{args, 2};
  const BallRoll roll{args, 3};
};

}  // namespace

void AddFollowUps(Triggers& all) {
  all.Add<SkillTriggerEvt_39>(39);
  all.Add<SkillTriggerEvt_49>(49);
  all.Add<SkillTriggerEvt_56>(56);
  all.Add<SkillTriggerEvt_40>(40);
  all.Add<SkillTriggerEvt_48>(48);
  all.Add<SkillTriggerEvt_50>(50);
  all.Add<SkillTriggerEvt_54>(54);
}

}  // namespace game
