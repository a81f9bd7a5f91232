/*
 * Takes the carrier out of action with a skill ban, a pose and further conditions, and ends the
 * buff once he turns immune to control.
 */
#include "battle/effects/shapes/ControlState.h"

namespace game {

bool ControlState::TakeHold(const Grip& grip) {
  PersonModel& model = carrier.personModel;
  if (carrier.dead() || (grip.heedsImmunity && model.immuneControl())) {
    Destroy();
    return false;
  }
  // First of all: the pose cuts his cast short, and another may wait for its turn.
  HoldOn(carrier, {Condition::ForbidSkill});
  if (grip.pose == kFrozen) {
    carrier.actionIdle.IdleFrozen();
  } else if (grip.pose != kAnyPose) {
    carrier.actionIdle.Idle(grip.pose);
  }
  // Registered before the casting check below, so that an end there is covered too. A carrier who
  // has left the idle state by then keeps his new one.
  AtEnd([this] {
    if (carrier.personModel.state() == PersonState::Idle && !carrier.dead())
      carrier.actionIdle.Idle();
  });
  HoldOn(carrier, grip.conditions);
  if (carrier.actionSkill.riseingOrLooping()) Destroy();
  On(model.PersonModelEvent.ImmuneControl, [this](bool, bool immune) {
    if (immune) Destroy();
  });
  // False when the casting check has just ended the buff.
  return IsAlive();
}

void ControlState::DropGuard() {
  On(carrier.PersonEvent.BeHpDamageFront, [](HpDamage& damage) {
    if (!damage.hit || damage.style != AttackStyle::Attack) return;
    damage.DelDodge();
    damage.DelBlock();
  });
}

}  // namespace game
