/*
 * Runs a unit's skills, from the triggers that fire them to the casts they start. TriggerSkill
 * asks CheckTrigger, then either queues the skill because the body is busy or makes a cast, lists
 * it and starts it. When the unit's state returns to None or Idle, FireWaiting sends the oldest
 * queued skill through TriggerSkill again. A cast leaves the list when its End event calls Forget.
 * EndFight closes the object for good, and Destroy also drops the triggers.
 */
#include "battle/unit/PersonSkill.h"

#include "battle/control/TeamController.h"
#include "battle/effects/SkillTrigger.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"
#include "battle/skills/SkillExecuter.h"
#include "battle/unit/Holders.h"

namespace game {
namespace {

// Takes the first match in list order. std::invoke lets the test be a lambda as well as a pointer
// to a member of SkillDetailInfo.
template <class Test>
SkillTrigger* FirstTriggerOf(const PersonSkill& skills, Test test) {
  for (const auto& trigger : skills.skillTriggers) {
    if (std::invoke(test, *trigger->skillDetailInfo)) return trigger.get();
  }
  return nullptr;
}

bool IsFitToCast(const Person& unit, const SkillTriggerInfo& rules) {
  // The skill's own rules can lift the bars of death and silence, but nothing lifts that of a
  // destroyed unit.
  return !unit.destroyed() && (!unit.dead() || rules.triggerOnDead) &&
         (!unit.personModel.forbidSkill() || rules.triggerOnForbid);
}

}  // namespace

void PersonSkill::Init() {
  On(actor.personModel.PersonModelEvent.State, [this](PersonState, PersonState now) {
    if (now == PersonState::None || now == PersonState::Idle) FireWaiting();
  });
  InitSkillTrigger();
}

void PersonSkill::EndFight() {
  // Comes before the casts are broken, so that whatever tries to fire in answer to a break is
  // turned down by CheckTrigger.
  closed = true;
  waitSkills.clear();
  ClearAllSkillExecuters();
}

void PersonSkill::Destroy() {
  EndFight();
  RemoveSkillTrigger();
}

// --- Triggers

void PersonSkill::InitSkillTrigger() {
  for (const SkillRow& skill : actor.personModel.skillDetailInfos) {
    const std::shared_ptr<SkillTrigger> trigger = SkillTrigger::Make(actor, *skill);
    if (!trigger) continue;
    skillTriggers.push_back(trigger);
    if (skill->isActive()) skillTriggerActive = trigger.get();
    trigger->Init();
  }
}

void PersonSkill::RemoveSkillTrigger() {
  skillTriggerActive = nullptr;
  // The list is emptied before the loop, so a search made during a trigger's Destroy finds none of
  // them.
  for (const auto& trigger : std::exchange(skillTriggers, {})) {
    trigger->Destroy();
    actor.battle.KeepForFrame(trigger);
  }
}

SkillTrigger* PersonSkill::GetSkillTrigger(int skillId) const {
  return FirstTriggerOf(*this, [=](const SkillDetailInfo& skill) { return skill.id == skillId; });
}
SkillTrigger* PersonSkill::GetSkillExecuterisActive1() const {
  return FirstTriggerOf(*this, &SkillDetailInfo::isActive);
}
SkillTrigger* PersonSkill::GetSkillExecuterisActive2() const {
  return FirstTriggerOf(*this, &SkillDetailInfo::isActive1);
}
SkillTrigger* PersonSkill::GetSkillExecuterisActive3() const {
  return FirstTriggerOf(*this, &SkillDetailInfo::isActive2);
}

// --- Firing

bool PersonSkill::CheckTrigger(const SkillDetailInfo& skill) const {
  if (closed) return false;
  const SkillTriggerInfo& rules = skill.triggerInfo;
  const TeamController* team = actor.battle.GetTeamController(actor.team());
  // A combo is judged by its partners instead of the caster: one who is unfit stops the skill for
  // all. Without a team controller or a matching combo, the caster alone is tested.
  if (const SkillTriggerCombo* combo =
          skill.isCombo() && team ? team->GetComboSkill(skill.id) : nullptr) {
    for (const Person* partner : combo->useComboPersons) {
      if (!IsFitToCast(*partner, rules)) return false;
    }
  } else if (!IsFitToCast(actor, rules)) {
    return false;
  }
  if (actor.battle.state() == BattleState::Running) {
    // While the battle is Running, only skills of type Init and those with triggerInRunning may
    // fire. States other than Running and Fighting refuse every skill.
    return rules.triggerType == SkillTriggerType::Init || rules.triggerInRunning;
  }
  return actor.battle.state() == BattleState::Fighting;
}

bool PersonSkill::TriggerSkill(const SkillDetailInfo& skill, Person* trigger, int multiple) {
  const Battlefield3D::ChainStep step(actor.battle, &skill);
  if (!step || !CheckTrigger(skill)) return false;
  if (!trigger) trigger = &actor;
  const SkillExeInfo* row = skill.ExeInfo(multiple);
  if (!row) {
    Log::Error(Format("the skill {0} has no row for {1} balls", skill.id, multiple));
    return false;
  }
  const PersonState state = actor.personModel.state();
  const bool isBusy = state == PersonState::SkillRise || state == PersonState::SkillLoop;
  // Only a cast with a rise or loop action needs the body; others start at once beside the current
  // one. True here means accepted, as the skill is checked anew when its turn comes and may still
  // be refused.
  if (isBusy && (row->hasActionRise() || SkillExecuter::HasActionLoop(*row))) {
    waitSkills.push_back({skill.shared_from_this(), trigger, multiple});
    return true;
  }

  if (Debugger::Writes("Default"))
    Debugger::Log(Format("{0},触发技能 {1}", actor.name(), skill.id));
  if (skill.isActive2()) {
    // Stands after the queue branch, so a skill that had to wait gives its spirit once, when it is
    // really cast.
    actor.personAffect.BeMp(BattleConstants::Get().skillMultipleAddMp[size_t(multiple)]);
  }
  const std::shared_ptr<SkillExecuter> cast = SkillExecuter::Make(skill, actor, trigger, multiple);
  if (!cast) return false;
  // The cast must be listed and its End heard before Start, or one that ends within Start would
  // stay in the list.
  On(cast->SkillExecuterEvent.End, [this, ended = cast.get()] { Forget(ended); });
  skillExecuters.push_back(cast);
  cast->Start();
  actor.battle.UseSkill(actor, skill, multiple);
  return true;
}

void PersonSkill::FireWaiting() {
  if (waitSkills.empty()) return;
  // Taken out of the queue before it fires, because TriggerSkill may append to the queue. One
  // skill goes per change of state, since it may occupy the body again; if it is refused now, it
  // is dropped.
  const WaitSkill next = std::move(waitSkills.front());
  waitSkills.pop_front();
  TriggerSkill(*next.skillDetailInfo, next.trigger, next.multiple);
}

// --- Casts

void PersonSkill::Forget(const SkillExecuter* ended) {
  const auto listed =
      std::ranges::find(skillExecuters, ended, &std::shared_ptr<SkillExecuter>::get);
  // Normal during ClearAllSkillExecuters, which empties the list before it breaks the casts.
  if (listed == skillExecuters.end()) return;
  actor.battle.KeepForFrame(*listed);
  skillExecuters.erase(listed);
}

std::vector<SkillExecuter*> PersonSkill::GetSkillExecuters(int skillId) const {
  std::vector<SkillExecuter*> casts;
  for (const auto& cast : skillExecuters) {
    if (cast->skillDetailInfo->id == skillId) casts.push_back(cast.get());
  }
  return casts;
}

SkillExecuter* PersonSkill::GetSkillExecuter(int skillId) const {
  const std::vector<SkillExecuter*> casts = GetSkillExecuters(skillId);
  return casts.empty() ? nullptr : casts.front();
}

void PersonSkill::ClearAllSkillExecuters() {
  for (const auto& cast : std::exchange(skillExecuters, {})) {
    cast->Break();
    actor.battle.KeepForFrame(cast);
  }
}

void PersonSkill::Pause() {
  SetEachPaused(NewestFirst(skillExecuters), true);
  // The triggers are passed as a copy, so the list itself may change while they are being paused.
  SetEachPaused(std::vector(skillTriggers), true);
}

void PersonSkill::Unpause() {
  SetEachPaused(NewestFirst(skillExecuters), false);
  SetEachPaused(std::vector(skillTriggers), false);
}

std::string PersonSkill::Describe() const { return actor.Describe(); }

}  // namespace game
