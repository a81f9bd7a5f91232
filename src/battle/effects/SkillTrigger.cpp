/*
 * Builds the trigger that a skill's row asks for and carries each firing to the unit that casts.
 * Make chooses the class, Init hooks it to events or updates, and TriggerSkill swaps in the
 * appointed skill before handing it to the caster's personSkill. CheckTrigger tests that same
 * skill's conditions, but the base TriggerSkill does not call it, so a trigger that must respect
 * them asks first, as the cool-down one does.
 */
#include "battle/effects/SkillTrigger.h"

#include "battle/effects/SkillTriggerEvt.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Never fires by itself: other skills do that.
class SkillTriggerParasite final : public SkillTrigger {
 public:
  using SkillTrigger::SkillTrigger;
};

/// Skill balls fire it.
class SkillTriggerActive final : public SkillTrigger {
 public:
  using SkillTrigger::SkillTrigger;
};

/// Fires when the unit enters the battle.
class SkillTriggerEnter final : public SkillTrigger {
 public:
  using SkillTrigger::SkillTrigger;
  void Init() override {
    On(actor->PersonEvent.Init, [this] { TriggerSkill(actor, 1); });
  }
};

/// Fires as soon as it may, each time an interval has passed since the last cast.
class SkillTriggerCD final : public SkillTrigger {
 public:
  using SkillTrigger::SkillTrigger;
  void Init() override {
    On(actor->PersonEvent.DieStart, [this] { cd.Stop(); });
    Every(0, 0, [this] { Update(); });
  }
  void Pause() override { cd.paused = true; }
  void Unpause() override { cd.paused = false; }

 private:
  void Update() {
    // A full cool-down is left full while the check fails, so the skill is tried again at each
    // update until it may fire.
    if (!cd.full()) cd.Update();
    // A unit that another's close-up holds would begin a cast that nothing pauses.
    if (!cd.full() || actor->paused() || !CheckTrigger(actor, 1)) return;
    // Restarts before the cast and whatever its result, so a refused cast also waits out a new
    // interval.
    cd.Start(0);
    TriggerSkill(actor, 1);
  }

  CD cd{triggerInfo().triggerCDInterval};
};

/// What `triggerAppointSkill` means when it is no skill's id.
enum Appointment { OwnSkill = 0, FirstActive = -1, GreatSkill = -2, BallSkill = -3 };

// These are the numbers in condition.type, counted on from 1 to TimeBetween = 5; a new order would
// change what existing rows mean.
enum TriggerConditionType { AllWithin = 1, MoreThan, PointWithin, HpBetween, TimeBetween };

}  // namespace

std::shared_ptr<SkillTrigger> SkillTrigger::Make(Person& actor, const SkillDetailInfo& skill) {
  switch (skill.triggerInfo.triggerType) {
    case SkillTriggerType::Parasite:
      return std::make_shared<SkillTriggerParasite>(&actor, skill);
    case SkillTriggerType::Active:
      return std::make_shared<SkillTriggerActive>(&actor, skill);
    case SkillTriggerType::Evt:
      // Event triggers have a class for each event id, so the row's id is looked up in their
      // registry.
      return SkillTriggerEvt::All().Make(skill.triggerInfo.triggerEvtId, {actor, skill});
    case SkillTriggerType::CD:
      return std::make_shared<SkillTriggerCD>(&actor, skill);
    case SkillTriggerType::Init:
      return std::make_shared<SkillTriggerEnter>(&actor, skill);
    default:
      Debugger::LogError(Format("错误的触发类型,技能ID={0}", skill.id));
      return nullptr;
  }
}

// Shares ownership of the row if a shared_ptr holds it. Otherwise lock() gives null, and the row
// must outlive the trigger by other means, because skillDetailInfo is a bare pointer.
SkillTrigger::SkillTrigger(Person* actor, const SkillDetailInfo& skill)
    : actor(actor), skillDetailInfo(&skill), keptSkill(skill.weak_from_this().lock()) {}

std::string SkillTrigger::Describe() const {
  return Format("the trigger of skill {0}", skillDetailInfo->id);
}

// Zero means the trigger's own skill, a positive number the id of another skill of the unit, and
// -1 to -3 one of its three active skills. A number below -3 finds nothing.
const SkillDetailInfo* SkillTrigger::Appointed(const Person& unit) const {
  const int appointed = triggerInfo().triggerAppointSkill;
  if (appointed == OwnSkill) return skillDetailInfo;
  const PersonSkill& skills = unit.personSkill;
  const SkillTrigger* other = appointed > 0              ? skills.GetSkillTrigger(appointed)
                              : appointed == FirstActive ? skills.GetSkillExecuterisActive1()
                              : appointed == GreatSkill  ? skills.GetSkillExecuterisActive2()
                              : appointed == BallSkill   ? skills.GetSkillExecuterisActive3()
                                                         : nullptr;
  return other ? other->skillDetailInfo : nullptr;
}

bool SkillTrigger::TriggerSkill(Person* trigger, int multiple) {
  // A combo has no actor, so this form returns false for it; it must name its caster through the
  // other overload.
  return actor && TriggerSkill(*actor, trigger, multiple);
}

bool SkillTrigger::TriggerSkill(Person& caster, Person* trigger, int multiple) {
  Person& owner = actor ? *actor : caster;
  const SkillDetailInfo* skill = Appointed(owner);
  // A negative appointment is looked up among the owner's skills, so the owner casts it. For actor
  // A and caster B, 0 or a skill id lets B cast, while -1 makes A cast.
  Person& casting = triggerInfo().triggerAppointSkill < 0 ? owner : caster;
  return skill && casting.personSkill.TriggerSkill(*skill, trigger, multiple);
}

bool SkillTrigger::CheckTrigger(Person* trigger, int multiple) const {
  const SkillDetailInfo* skill = actor ? Appointed(*actor) : nullptr;
  if (!skill) return false;
  // The conditions come from the appointed skill's row, not from this trigger's own. All must
  // hold; a row without conditions leaves the answer to personSkill.
  for (const auto& condition : skill->triggerInfo.triggerConditions) {
    if (!CheckTriggerCondition(trigger, condition, skill->ExeInfo(multiple))) return false;
  }
  return actor->personSkill.CheckTrigger(*skill);
}

/// A condition on units or a point fails where the row has no such selector.
bool SkillTrigger::CheckTriggerCondition(Person* trigger,
                                         const SkillTriggerInfo::TriggerCondition& condition,
                                         const SkillExeInfo* exeInfo) const {
  const float limit = condition.Arg(0);
  // Both ends count: with arguments 2 and 5, the value 5 passes and 5.1 fails.
  const auto isBetween = [&](float value) { return value >= limit && value <= condition.Arg(1); };
  const bool hasUnits = exeInfo && !exeInfo->personSelectors.empty();
  // Selects only when called, and may be called only after hasUnits is true, since it reads the
  // first selector unchecked.
  const auto units = [&] {
    return SkillExecuter::GetPersons(*actor, trigger, exeInfo->personSelectors[0]);
  };
  switch (condition.type) {
    case AllWithin:
      // This also holds when the selector finds nobody, as all_of is true for an empty list.
      return hasUnits && std::ranges::all_of(units(), [&](const Person* unit) {
               return unit->DistanceToPerson(*actor, true) <= limit;
             });
    case MoreThan:
      // A limit of 2 or 2.7 is floored to 2, so three units are needed.
      return hasUnits && std::ssize(units()) > Floor(limit);
    case PointWithin:
      // A point exactly at the limit fails, while AllWithin accepts a unit there.
      return exeInfo && !exeInfo->pointSelectors.empty() &&
             actor->DistanceToPt(
                 SkillExecuter::GetPoint(*actor, trigger, exeInfo->pointSelectors[0]).x, false) <
                 limit;
    case HpBetween:
      return isBetween(actor->personModel.hpPrt());
    case TimeBetween:
      return isBetween(actor->time());
    default:
      Debugger::LogError(Format("SkillTiggerCondition未实现,type={0}", condition.type));
      // An unknown type counts as met, so it does not block the skill.
      return true;
  }
}

}  // namespace game
