// Triggers on how much life a unit has left.
#include "battle/effects/SkillTriggerEvt.h"

namespace game {
namespace {

class MarkTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  bool IsBelowMark(const Person& unit, int hp) const {
    return float(hp) / float(std::max(unit.personModel.hpMax(), 1)) < percent;
  }

  const float percent = args.Float(0);
};

/// Fires when the unit's life falls below a share, unless it dies of that.
class SkillTriggerEvt_19 final : public MarkTrigger {
 public:
  using MarkTrigger::MarkTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.HpChange, [this, &target](int, int now, int before) {
      if (now != 0 && IsBelowMark(target, now) && !IsBelowMark(target, before))
        TriggerSkill(&target);
    });
  }
};

/// Fires at every change of life below a share.
class SkillTriggerEvt_24 final : public MarkTrigger {
 public:
  using MarkTrigger::MarkTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.HpChange, [this, &target](int, int now, int) {
      if (now != 0 && IsBelowMark(target, now)) TriggerSkill(&target);
    });
  }
};

/// Fires when the unit's hit leaves its victim below a share.
class SkillTriggerEvt_41 final : public MarkTrigger {
 public:
  using MarkTrigger::MarkTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.CreateHpDamageBack, [this, &target](HpDamage& damage) {
      if (damage.value() >= 1 && damage.target->personModel.hpPrt() < percent)
        TriggerSkill(&target);
    });
  }
};

/// Fires when a hit leaves the unit below a share.
class SkillTriggerEvt_42 final : public MarkTrigger {
 public:
  using MarkTrigger::MarkTrigger;

 private:
  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.BeHpDamageBack, [this, &target](HpDamage& damage) {
      if (damage.value() >= 1 && target.personModel.hpPrt() < percent) TriggerSkill(&target);
    });
  }
};

/// Fires whenever the unit's wounds add up to a share of its life. They add up in the cool-down
/// too.
class SkillTriggerEvt_47 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    const int enough = ToInt32(std::ceil(share * float(target.personModel.hpMax())));
    onTargets.On(target.PersonEvent.BeHpDamageBack,
                 [this, &target, enough, pile = 0](HpDamage& damage) mutable {
                   pile += damage.value();
                   if (cdIsRunning() || pile < enough || (isMulti && enough < 1)) return;
                   const int firings = isMulti ? std::min(pile / enough, kMostFirings) : 1;
                   pile = isMulti ? pile % enough : 0;
                   for (int i = 0; i < firings; ++i) TriggerSkill(&target);
                 });
  }

  static constexpr int kMostFirings = 100;  // for one hit
  const float share = args.Float(0);
  const bool isMulti = args.Float(1) == 1;  // the excess counts on
};

/// Fires at a change of life when the unit is the weakest of a side, or not its strongest.
class SkillTriggerEvt_51 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  enum Rank { LeastHp = 1, LeastShare, NotMostHp, NotMostShare };

  void Watch(Person& target) override {
    OnTarget(target.PersonEvent.HpChange, [this, &target] {
      const Persons units = actor->GetPersonsBySide(side, true, true);
      if (units.size() >= 2 && HasRank(target, units)) TriggerSkill(&target);
    });
  }

  bool HasRank(const Person& target, const Persons& units) const {
    const auto life = [this](const Person* unit) {
      const PersonModel& model = unit->personModel;
      return rank == LeastHp || rank == NotMostHp ? double(model.hp()) : double(model.hpPrt());
    };
    const auto [weakest, strongest] = std::ranges::minmax(units, {}, life);
    if (rank == LeastHp || rank == LeastShare) return life(&target) <= life(weakest);
    if (rank == NotMostHp || rank == NotMostShare) return life(&target) < life(strongest);
    return true;
  }

  const Side side = Side(ToInt32(args.Float(0)));
  const int rank = ToInt32(args.Float(1));
};

}  // namespace

void AddLowLife(Triggers& all) {
  all.Add<SkillTriggerEvt_19>(19);
  all.Add<SkillTriggerEvt_24>(24);
  all.Add<SkillTriggerEvt_41>(41);
  all.Add<SkillTriggerEvt_42>(42);
  all.Add<SkillTriggerEvt_47>(47);
  all.Add<SkillTriggerEvt_51>(51);
}

}  // namespace game
