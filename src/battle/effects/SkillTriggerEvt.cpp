/*
 * Runs the triggers that wait for battle events. Init sets up the cool-down and works out the
 * watched units, and the class's Watch attaches handlers to each. A firing then passes chance and
 * conditions before the base casts. Init is virtual work that must follow construction, because it
 * calls Watch.
 */
#include "battle/effects/SkillTriggerEvt.h"

#include "battle/effects/Selectors.h"

namespace game {
namespace {

struct AllTriggers : Triggers {
  AllTriggers() : Triggers("event trigger") { AddTriggers(*this); }
};

}  // namespace

Triggers& SkillTriggerEvt::All() { return Service<AllTriggers>(); }

SkillTriggerEvt::SkillTriggerEvt(const Given& given)
    : SkillTrigger(&given.actor, given.skill),
      args(triggerInfo().triggerEvtArgs, {given.skill.id, "trigger", triggerInfo().triggerEvtId}),
      cd(triggerInfo().triggerEvtCD) {}

void SkillTriggerEvt::Init() {
  On(actor->battle.BattleEvent.DefenderCome, [this] { UpdateTargets(); });
  if (triggerInfo().triggerEvtTarget == SkillTriggerEvtTarget::Target) {
    On(actor->PersonEvent.AttackTargetChange, [this] { UpdateTargets(); });
  }
  if (triggerInfo().hasTriggerEvtCD()) {
    if (triggerInfo().triggerEvtCDFullOnStart) cd.SetPercent(1);
    On(actor->PersonEvent.DieStart, [this] { cd.Stop(); });
    Every(0, 0, [this] { cd.Update(); });
  }
  UpdateTargets();
}

Persons SkillTriggerEvt::Targets() const {
  using enum SkillTriggerEvtTarget;
  const auto side = [this](Side which) { return actor->GetPersonsBySide(which, true, true); };
  switch (triggerInfo().triggerEvtTarget) {
    case Self:
      return {actor};
    case SelfOne:
      return side(Side::Self);
    case Target:
      return ListOf(Living(actor->attackTarget()) ? actor->attackTarget() : nullptr);
    case OtherOne:
      return side(Side::Other);
    case Teammate:
      return Without(side(Side::Self), actor);
    case All:
      return side(Side::All);
  }
  return {};
}

void SkillTriggerEvt::UpdateTargets() {
  // Old listeners go first, or a unit that stays watched would be heard twice.
  onTargets.Clear();
  for (Person* target : Targets()) Watch(*target);
}

bool SkillTriggerEvt::TriggerSkill(Person* trigger, int multiple) {
  const float chance = triggerInfo().triggerEvtProbability;
  // A chance of 1 or more skips the roll. A failed roll or check leaves the cool-down alone, so
  // the next event may try again.
  if ((chance < 1 && !Roll(chance)) || !CheckTrigger(trigger, multiple)) return false;
  // Starts before the cast, so a refused cast uses it up too.
  cd.Start(0);
  return SkillTrigger::TriggerSkill(trigger, multiple);
}

}  // namespace game
