/*
 * Turns orders to stand, run, strike or fall into clips, sounds, state changes and events for one
 * unit. Starting a clip goes through Record, which notes it on the unit and plays its sound, while
 * Enter writes the state. Running and striking keep a target with listeners on it, and fall back
 * to Idle when they are done. Die clears both first, because a dead unit refuses to idle and a
 * late callback would still ask for it.
 */
#include "features/star_mansion/field/ActionsLot.h"

#include "app/sound/SoundMgr.h"
#include "app/tools/RandomTool.h"
#include "engine/motion/Clips.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"
#include "features/star_mansion/field/MissileLot.h"

namespace game {
namespace {

void PlayLotSound(const std::string& name) {
  if (!name.empty()) Service<SoundMgr>().PlaySound(name);
}

}  // namespace

// --- Clips

void ActionLot::CrossFade(std::string_view actionName) {
  actor.clips.CrossFade(actionName);
  Record(actionName);
}

void ActionLot::Play(std::string_view actionName) {
  actor.clips.Play(actionName);
  Record(actionName);
}

void ActionLot::Record(std::string_view actionName) {
  actor.crtActionName = actionName;
  // Stays null if the figure lists no such action; the clip then starts without a sound.
  actor.crtActionInfo = actor.figure().GetActionByName(actionName);
  if (actor.crtActionInfo) PlayLotSound(actor.crtActionInfo->snd);
}

void ActionLot::Begin(std::string_view actionName, ClipWrap wrap) {
  actor.clips.SetWrap(actionName, wrap);
  // A single clip that is still running is stopped first, so that the cross-fade starts it from
  // its beginning. A loop is not interrupted.
  if (wrap == ClipWrap::Once && actor.clips.IsPlaying(actionName)) actor.clips.Stop();
  CrossFade(actionName);
}

bool ActionLot::Enter(PersonState state) {
  if (actor.state() == state) return false;
  actor.personLotModel->SetState(state);
  return true;
}

// --- Standing

void ActionIdleLot::Idle(std::string_view actionName) {
  if (Stand()) Begin(actionName, ClipWrap::Loop);
}

void ActionIdleLot::Idle(std::string_view onceActionName, std::string nextActionName) {
  if (!Stand()) return;
  Begin(onceActionName, ClipWrap::Once);
  // Speed turns clip time into real time: 1.2 seconds at speed 1.5 last 0.8. The callback owns the
  // next name, because it runs after this call has returned.
  nextActionTimer.Set(actor.clips.Length(onceActionName) / actor.clips.Speed(onceActionName),
                      [this, next = std::move(nextActionName)] { Begin(next, ClipWrap::Loop); });
}

void ActionIdleLot::IdleFrozen() {
  if (Stand()) actor.clips.Stop();
}

bool ActionIdleLot::Stand() {
  if (actor.dead()) {
    Debugger::LogError("死亡状态下，不能Idle，如需复活，调用hp +=value");
    return false;
  }
  // A follow-up clip still waiting from an earlier Idle would cut in on the new one.
  ClearNext();
  if (Enter(PersonState::Idle)) actor.PersonEvent.StandStart.Raise();
  return true;
}

// --- Running

void ActionMoveLot::Move(Ref<PersonLot> target, std::string_view actionName) {
  if (!target || target == targetPerson) return;
  // Drops a former goal of either kind, so that targetPerson and targetX are never both set.
  MoveComplete();
  targetPerson = target;
  actor.Face(target->position());
  onTarget.On(target->PersonEvent.DieStart, [this] { Arrive(); });
  onTarget.On(target->PersonEvent.Destroy, [this] { Arrive(); });
  Run(actionName);
}

void ActionMoveLot::Move(float x, std::string_view actionName) {
  if (targetX == x) return;
  MoveComplete();
  targetX = x;
  actor.Face({x, 0, actor.position().z});
  Run(actionName);
}

void ActionMoveLot::Run(std::string_view actionName) {
  // Without the clip the state stays as it is, and Update moves only a unit in the Move state.
  if (!actor.clips.Has(actionName)) return;
  Begin(actionName, ClipWrap::Loop);
  if (Enter(PersonState::Move)) actor.PersonEvent.MoveStart.Raise();
}

void ActionMoveLot::Update() {
  if (actor.state() != PersonState::Move || !(targetPerson || targetX)) return;
  const float from = actor.x(), goal = targetPerson ? targetPerson->x() : *targetX;
  const float stride = actor.personLotModel->moveSpeed() * Time().FrameTime();
  // Units run along x alone and keep their depth. At speed 3.2 a frame of 0.02 seconds gives a
  // step of 0.064, negative when the goal lies to the left.
  const float step = goal > from ? stride : -stride;
  actor.GetObject().SetPosition(actor.position() + Vector3(step, 0, 0));
  actor.PersonEvent.Move.Raise(step);
  if (targetPerson ? actor.Reaches(*targetPerson) : Reached(from, goal, actor.x())) Arrive();
}

void ActionMoveLot::Arrive() {
  // The goal is cleared and the unit idles before MoveEnd is raised, so a listener can order a new
  // run or a blow without Idle overriding it.
  MoveComplete();
  actor.actionIdle.Idle();
  actor.PersonEvent.MoveEnd.Raise();
}

void ActionMoveLot::MoveComplete() {
  onTarget.Clear();
  targetPerson = nullptr;
  targetX.reset();
}

// --- Striking

void ActionAttackLot::Attack() {
  // A set target also marks an attack in progress; AttackComplete clears it.
  if (target) return Debugger::LogError("当前正在攻击时，不允许再调用攻击，如有需求，再修改逻辑");
  if (!actor.attackTarget() || attackActions.empty()) return;
  if (actor.attackTarget()->dead()) return Debugger::LogError("目标正在死亡，不允许攻击");
  target = actor.attackTarget();
  actor.Face(target->position());

  // A clip is hurried to fit between two attacks, and never slowed down.
  const auto swing = RandomTool::GetRandom(attackActions);
  const float length = actor.clips.Length(swing.actionName), period = actor.attackCD.interval;
  // A clip of 1.5 seconds with a period of 1 plays at speed 1.5, so a hit at 0.6 comes after 0.4
  // seconds. With a period of 2, or none, the speed is 1.
  const float speed = period > 0 && period < length ? length / period : 1;
  actor.clips.SetSpeed(swing.actionName, speed);
  Begin(swing.actionName, ClipWrap::Once);
  affectTimer.Set(swing.affectTime / speed, [this] { AttackAffect(); });
  endTimer.Set(length / speed, [this] { AttackEnd(); });
  onTarget.On(target->PersonEvent.DieStart, [this] {
    if (affectTimer.IsSet()) AttackEnd();  // after the hit the clip plays out
  });
  actor.attackCD.Start(0);
  Enter(PersonState::Attack);
}

void ActionAttackLot::AttackAffect() {
  if (!target || target->destroyed()) return;
  const auto& row = actor.figure().attackMissile;
  if (!row) return CreateAffect();
  // References to missiles that are gone turn null; they are dropped here, or the list would grow
  // with each shot.
  std::erase_if(missiles, [](const Ref<MissileLot>& missile) { return !missile; });
  missiles.emplace_back(MissileLot::Shoot(actor, *target, *row));
  PlayLotSound(row->snd);
}

void ActionAttackLot::CreateAffect() const {
  if (target->dead()) return;
  for (const EffectInfo& effect : actor.figure().attackCreateEffects) {
    target->AddEffectToBattle(effect, true);
  }
  PlayLotSound(actor.figure().sndMiss);
}

void ActionAttackLot::AttackEnd() {
  // Comes before the event, since Attack refuses to start while a target is set.
  AttackComplete();
  actor.actionIdle.Idle();
  actor.PersonEvent.AttackEnd.Raise();
}

void ActionAttackLot::AttackComplete() {
  affectTimer.Cancel();
  endTimer.Cancel();
  onTarget.Clear();
  target = nullptr;
}

void ActionAttackLot::SetPaused(bool paused) {
  for (Alarm* timer : {&affectTimer, &endTimer}) paused ? timer->Pause() : timer->Unpause();
  for (const Ref<MissileLot>& missile : missiles) {
    if (missile) paused ? missile->Pause() : missile->Unpause();
  }
}

void ActionAttackLot::Destroy() {
  // This raises no AttackEnd and leaves the clip alone. The missile list is emptied before the
  // loop, which walks its own copy.
  AttackComplete();
  for (const Ref<MissileLot>& missile : std::exchange(missiles, {})) {
    if (missile) missile->Remove();
  }
}

// --- Falling

void ActionDieLot::Die() {
  if (actor.dead()) return;
  // Timers and target listeners of a run or blow must not fire during the fall.
  actor.actionMove.MoveComplete();
  actor.actionAttack.AttackComplete();
  Begin(ActionName::Die, ClipWrap::Once);
  endTimer.Set(actor.clips.Length(ActionName::Die), [this] { actor.battle.DiePersonLot(actor); });
  Enter(PersonState::Die);
  actor.PersonEvent.DieStart.Raise();
}

}  // namespace game
