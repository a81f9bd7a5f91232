// Triggers that count hits.
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/effects/shapes/TriggerParts.h"

namespace game {
namespace {

/// Fires on every so many hits of a kind, but for those of its own answer. With `continuity` any
/// other hit of its style starts the count again, and so does a firing, even one that is refused.
class HitCountTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  using Test = bool (*)(const HpDamage&);
  static bool Hurts(const HpDamage& damage) { return damage.value() > 0; }
  static bool IsDodged(const HpDamage& damage) { return damage.dodge; }
  static bool IsBlocked(const HpDamage& damage) { return damage.block; }
  static bool IsCritical(const HpDamage& damage) { return damage.crit; }

  enum Answered { Dealer, Victim };
  void CountDealt(Person& target, AttackStyle style, Test test, Answered answered) {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [=, this, &target](HpDamage& damage) {
      if (damage.style != style || IsOwnAnswer(damage)) return;
      Count(test(damage), answered == Dealer ? &target : damage.target);
    });
  }
  void CountTaken(Person& target, std::optional<AttackStyle> style, Test test) {
    OnTarget(target.PersonEvent.BeHpDamageBack, [=, this](HpDamage& damage) {
      if (!Present(damage.creator) || damage.style != style.value_or(damage.style)) return;
      Count(test(damage), damage.creator);
    });
  }

  /// An answer may strike at once, or later.
  bool IsOwnAnswer(const HpDamage& damage) const {
    return damage.skillDetailInfo && damage.skillDetailInfo->id == skillDetailInfo->id;
  }

  void Count(bool counts, Person* trigger) {
    if (answers) return;  // whatever its answer sets off
    if (!counts && continuity) counter.Reset();
    if (!counts || !counter.Counts()) return;
    answers = true;
    TriggerSkill(trigger);
    answers = false;
    counter.Reset();
  }

  const bool continuity = args.Flag(0);
  HitCounter counter{args.Int(1)};
  bool answers = false;
};

/// Normal attacks that hurt.
class SkillTriggerEvt_2 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountDealt(target, AttackStyle::Attack, Hurts, Dealer); }
};

/// Normal attacks that were dodged; it answers whoever dodged.
class SkillTriggerEvt_3 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountDealt(target, AttackStyle::Attack, IsDodged, Victim); }
};

/// Normal attacks that were blocked; it answers whoever blocked.
class SkillTriggerEvt_4 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override {
    CountDealt(target, AttackStyle::Attack, IsBlocked, Victim);
  }
};

/// Critical normal attacks.
class SkillTriggerEvt_5 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override {
    CountDealt(target, AttackStyle::Attack, IsCritical, Dealer);
  }
};

/// Hits of skills that hurt.
class SkillTriggerEvt_26 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountDealt(target, AttackStyle::Skill, Hurts, Dealer); }
};

/// Wounds from normal attacks; this and the next four answer the attacker.
class SkillTriggerEvt_7 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountTaken(target, AttackStyle::Attack, Hurts); }
};

/// Normal attacks that the unit dodges.
class SkillTriggerEvt_11 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountTaken(target, AttackStyle::Attack, IsDodged); }
};

/// Normal attacks that the unit blocks.
class SkillTriggerEvt_12 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountTaken(target, AttackStyle::Attack, IsBlocked); }
};

/// Critical normal attacks on the unit.
class SkillTriggerEvt_13 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountTaken(target, AttackStyle::Attack, IsCritical); }
};

/// Wounds of any kind.
class SkillTriggerEvt_15 final : public HitCountTrigger {
 public:
  using HitCountTrigger::HitCountTrigger;

 private:
  void Watch(Person& target) override { CountTaken(target, std::nullopt, Hurts); }
};

}  // namespace

void AddHitCounts(Triggers& all) {
  all.Add<SkillTriggerEvt_2>(2);
  all.Add<SkillTriggerEvt_3>(3);
  all.Add<SkillTriggerEvt_4>(4);
  all.Add<SkillTriggerEvt_5>(5);
  all.Add<SkillTriggerEvt_26>(26);
  all.Add<SkillTriggerEvt_7>(7);
  all.Add<SkillTriggerEvt_11>(11);
  all.Add<SkillTriggerEvt_12>(12);
  all.Add<SkillTriggerEvt_13>(13);
  all.Add<SkillTriggerEvt_15>(15);
}

}  // namespace game
