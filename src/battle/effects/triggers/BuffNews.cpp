// Triggers on buffs that come and go.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/SkillTriggerEvt.h"

namespace game {
namespace {

/// Fires when the unit gets a certain buff, or any debuff.
class SkillTriggerEvt_17 final : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 private:
  void Watch(Person& target) override {
    constexpr int kAnyDebuff = -1;
    OnTarget(target.PersonEvent.BuffAdd, [this, &target](BuffExecuter& buff, Person*) {
      const BuffInfo& row = *buff.buffInfo;
      if (buffId == kAnyDebuff ? row.affectType == BuffAffectType::Debuff : row.id == buffId) {
        TriggerSkill(&target);
      }
    });
  }

  const int buffId = args.Int(0);
};

/// Reacts to buffs of the listed executers; an empty list or "0" means any.
class BuffKindTrigger : public SkillTriggerEvt {
 public:
  using SkillTriggerEvt::SkillTriggerEvt;

 protected:
  void FireOn(Event<BuffExecuter&, Person&>& news, Person& target) {
    OnTarget(news, [this, &target](BuffExecuter& buff, Person&) {
      if (executeIds.empty() || executeIds == std::vector{0} ||
          std::ranges::count(executeIds, buff.buffInfo->executeId) > 0) {
        TriggerSkill(&target);
      }
    });
  }

  const std::vector<int> executeIds = args.Has(0) ? args.Ints(0) : std::vector<int>();
};

/// Fires when a buff on the unit ends.
class SkillTriggerEvt_52 final : public BuffKindTrigger {
 public:
  using BuffKindTrigger::BuffKindTrigger;

 private:
  void Watch(Person& target) override { FireOn(target.PersonEvent.BuffDisapear, target); }
};

/// Fires when the unit lays a buff on anybody.
class SkillTriggerEvt_53 final : public BuffKindTrigger {
 public:
  using BuffKindTrigger::BuffKindTrigger;

 private:
  void Watch(Person& target) override { FireOn(target.PersonEvent.BuffCreate, target); }
};

}  // namespace

void AddBuffNews(Triggers& all) {
  all.Add<SkillTriggerEvt_17>(17);
  all.Add<SkillTriggerEvt_52>(52);
  all.Add<SkillTriggerEvt_53>(53);
}

}  // namespace game
