/*
 * Carries out standing, walking, casting and falling, and the clip playing that they share. The
 * actions give way to each other through the unit's state: when it changes, the listeners made in
 * Init() drop the goal, alarm or cast that the old action still holds, so Init() has to run before
 * an action is used. A walk or cast that ends normally forgets its goal or cast first, then
 * stands, then raises its end event. The listeners thus find nothing left to report as broken, and
 * whoever hears the end can start something new without being put back to standing.
 */
#include "battle/unit/Actions.h"

#include "battle/field/Battlefield3D.h"
#include "battle/skills/SkillExecuter.h"
#include "engine/motion/Clips.h"

namespace game {

// --- Clips

void Action::CrossFade(std::string_view actionName) {
  actor.clips.CrossFade(actionName);
  ChangeActionRow(actionName);
}

void Action::Play(std::string_view actionName) {
  actor.clips.Play(actionName);
  ChangeActionRow(actionName);
}

void Action::Restart(std::string_view actionName, ClipWrap wrap) {
  actor.clips.SetWrap(actionName, wrap);
  // Without the stop, a clip that is already running would not begin anew.
  if (actor.clips.IsPlaying(actionName)) actor.clips.Stop();
  CrossFade(actionName);
}

void Action::Loop(std::string_view actionName) {
  actor.clips.SetWrap(actionName, ClipWrap::Loop);
  CrossFade(actionName);
}

void Action::ChangeActionRow(std::string_view actionName) {
  // The old effects go first, because RemoveEffect() finds them through the row that is replaced
  // below. A clip without a row leaves that pointer null, and then has neither effects nor sound.
  RemoveEffect();
  actor.crtActionName = actionName;
  actor.crtActionInfo = actor.personModel.gModelInfo->GetActionByName(actionName);
  AddEffect();
  if (actor.crtActionInfo) actor.battle.PlaySound(actor.crtActionInfo->snd);
}

void Action::AddEffect() {
  if (!actor.crtActionInfo) return;
  for (const EffectInfo& effect : actor.crtActionInfo->effects) actor.AddEffectToBody(effect);
}

void Action::RemoveEffect() {
  if (!actor.crtActionInfo) return;
  for (const EffectInfo& effect : actor.crtActionInfo->effects) actor.RemoveEffectFromBody(effect);
}

std::string Action::Describe() const { return actor.Describe(); }

// --- Standing

void ActionIdle::Init() {
  On(actor.personModel.PersonModelEvent.StateFront, [this](PersonState left, PersonState) {
    if (left != PersonState::Idle) return;
    // Otherwise the alarm could fade a standing clip into the walk or cast that follows.
    ClearNext();
    actor.PersonEvent.StandEnd.Raise();
  });
}

void ActionIdle::Idle(std::string_view actionName) {
  if (!Begin()) return;
  Loop(actionName);
  Stand();
}

void ActionIdle::Idle(std::string_view onceActionName, std::string_view loopActionName) {
  if (!Begin()) return;
  // Copied into a string of its own, since the alarm needs the name after the caller's view may be
  // gone.
  nextActionName = loopActionName;
  Clips& clips = actor.clips;
  if (!clips.Has(onceActionName)) return;
  Restart(onceActionName, ClipWrap::Once);
  // Set first: a waiting skill may take the unit as soon as it stands.
  nextActionTimer.Set(clips.Length(onceActionName) / clips.Speed(onceActionName), [this] {
    actor.clips.SetWrap(nextActionName, ClipWrap::Loop);
    actor.clips.CrossFade(nextActionName);
    // Comes last, as it empties the name used just above.
    ClearNext();
  });
  // An alarm set during a pause has to wait for Unpause() like those set before it.
  if (actor.paused()) nextActionTimer.Pause();
  Stand();
}

void ActionIdle::IdleFrozen() {
  if (!Begin()) return;
  actor.clips.Stop();
  Stand();
}

void ActionIdle::ClearNext() {
  nextActionName.clear();
  nextActionTimer.Cancel();
}

// A refused call leaves the clip that is waiting its turn alone, since that is cleared only after
// both checks.
bool ActionIdle::Begin() {
  if (actor.dead()) {
    Debugger::LogError("死亡状态下，不能Idle，如需复活，调用hp +=value");
    return false;
  }
  if (actor.personModel.forbidIdle()) return false;
  ClearNext();
  return true;
}

void ActionIdle::Stand() {
  // Going from one standing clip to another changes no state and raises no second StandStart.
  if (actor.personModel.state() == PersonState::Idle) return;
  actor.personModel.SetState(PersonState::Idle);
  actor.PersonEvent.StandStart.Raise();
}

// --- Walking

void ActionMove::Init() {
  PersonModelEvents& model = actor.personModel.PersonModelEvent;
  On(model.State, [this](PersonState left, PersonState) {
    // Arrive() clears the goal before it changes the state, so only a walk cut short gets past
    // this test.
    if (left != PersonState::Move || !moving()) return;
    MoveComplete();
    actor.PersonEvent.MoveBeBreak.Raise();
  });
  On(model.ForbidMove, [this](bool, bool forbidden) {
    if (forbidden && actor.personModel.state() == PersonState::Move) actor.actionIdle.Idle();
  });
}

void ActionMove::Move(Person* target, std::string_view actionName) {
  if (actor.dead()) return;
  if (actor.personModel.forbidMove()) return actor.actionIdle.Idle();
  // Asking again for the same target changes nothing, so repeated calls neither restart the clip
  // nor renew the listeners.
  if (!target || target == targetPerson) return;
  // Drops the former goal, so that a person and a point are never both set.
  MoveComplete();
  targetPerson = target;
  actor.Face(target->position());
  PersonEvents& its = target->PersonEvent;
  for (Event<>* gone : {&its.InvisibleStart, &its.DieStart, &its.Destroy}) {
    onTarget.On(*gone, [this, target] {
      // A target that hides, falls or is removed ends the walk as if it had been reached, with
      // MoveEnd. The test ignores a call that comes after the goal has changed.
      if (targetPerson == target) Arrive();
    });
  }
  if (actor.clips.Has(actionName)) Walk(actionName);
}

void ActionMove::Move(float goal, std::string_view actionName) {
  if (actor.dead()) return;
  if (actor.personModel.forbidMove()) return actor.actionIdle.Idle();
  if (goal == targetX) return;
  MoveComplete();
  targetX = goal;
  actor.Face({goal, 0, actor.position().z});
  Walk(actionName);
}

void ActionMove::Walk(std::string_view actionName) {
  Loop(actionName);
  // A new goal in mid-walk changes the clip but raises no second MoveStart.
  if (actor.personModel.state() == PersonState::Move) return;
  actor.personModel.SetState(PersonState::Move);
  actor.PersonEvent.MoveStart.Raise();
}

void ActionMove::Update() {
  if (!moving() || actor.personModel.state() != PersonState::Move) return;
  const float stride = actor.personModel.moveSpeed() * Time().FrameTime();
  if (const Person* target = targetPerson) {
    // However fast, it does not leap over its target.
    actor.MoveBy(std::clamp(target->x() - actor.x(), -stride, stride));
    // The step may have led to a new goal or to none, and the old target must not be read then.
    if (target != targetPerson) return;
    if (actor.DistanceToPerson(*target, true) <= actor.personModel.attackDistance) Arrive();
    return;
  }
  const float goal = targetX;
  // Noted before the step, because the unit may pass the point. From 4.9 towards 5 with a stride
  // of 0.2 it lands on 5.1, and this flag tells that 5 is behind it.
  const bool rightward = goal > actor.x();
  actor.MoveBy(rightward ? stride : -stride);
  if (goal == targetX && (rightward ? goal <= actor.x() : goal >= actor.x())) Arrive();
}

void ActionMove::Arrive() {
  MoveComplete();
  actor.actionIdle.Idle();
  actor.PersonEvent.MoveEnd.Raise();
}

void ActionMove::MoveComplete() {
  onTarget.Clear();
  targetPerson = nullptr;
  targetX = kNoGoal;
}

// --- Skills

void ActionSkill::Init() {
  PersonModelEvents& model = actor.personModel.PersonModelEvent;
  On(model.State, [this](PersonState left, PersonState) { OnStateLeft(left); });
  On(model.ForbidSkill, [this](bool, bool forbidden) {
    if (forbidden && riseing()) actor.actionIdle.Idle();
    if (forbidden && looping()) actor.actionIdle.Idle();
  });
}

void ActionSkill::Destroy() {
  endTimer.Cancel();
  riseSkillExecuter = loopSkillExecuter = nullptr;
  // The casts are handed over and not released here, since one of them may be what led to this
  // call.
  actor.battle.KeepForFrame(std::move(keptRise));
  actor.battle.KeepForFrame(std::move(keptLoop));
}

void ActionSkill::PlayRise(SkillExecuter& se, std::string_view actionRiseName) {
  if (actor.destroyed()) return;
  if (actor.dead()) {
    actor.personModel.SetHp(1);
    Debugger::LogWarning(Format("死亡时技能{0}抬手.", se.skillDetailInfo->id));
  }
  riseSkillExecuter = &se;
  actor.battle.KeepForFrame(std::exchange(keptRise, se.shared_from_this()));
  actor.attackCD.Stop();
  // A missing clip is only logged; the state and the event of the wind-up still follow.
  if (!actor.clips.Has(actionRiseName)) {
    Debugger::LogErrorAddKey("Player", Format("技能{0}配置了动作{1}在模型动作中未找到！",
                                              se.skillDetailInfo->id, actionRiseName));
  }
  // The plain length is right only because the speed is set back to 1 below.
  endTimer.Set(actor.clips.Length(actionRiseName), [this] { EndRise(); });
  if (actor.paused()) endTimer.Pause();
  actor.clips.SetSpeed(actionRiseName, 1);  // a quick attack may have hurried the same clip
  Restart(actionRiseName, ClipWrap::Once);
  actor.personModel.SetState(PersonState::SkillRise);
  actor.PersonEvent.SkillRiseStart.Raise();
}

void ActionSkill::EndRise() {
  riseSkillExecuter = nullptr;
  actor.attackCD.Start();
  actor.actionIdle.Idle();
  actor.PersonEvent.SkillRiseEnd.Raise();
}

void ActionSkill::PlayLoop(SkillExecuter& se, std::string_view actionName, ClipWrap wrapMode) {
  if (actor.dead()) {
    Debugger::LogError(Format("逻辑错误，死亡时，技能持续施法.技能ID={0}", se.skillDetailInfo->id));
    return;
  }
  loopSkillExecuter = &se;
  actor.battle.KeepForFrame(std::exchange(keptLoop, se.shared_from_this()));
  Restart(actionName, wrapMode);
  actor.personModel.SetState(PersonState::SkillLoop);
  // A listener may have ended the loop during the change of state, and then the cool-down must
  // keep running.
  if (looping()) actor.attackCD.Stop();  // not before: a wind-up that was cut has just resumed it
  actor.PersonEvent.SkillLoopStart.Raise();
}

void ActionSkill::StopLoop(const SkillExecuter& skillExecuter) {
  // A cast whose loop was broken or replaced may still call this late, and must not stop the loop
  // of another.
  if (loopSkillExecuter != &skillExecuter) return;
  loopSkillExecuter = nullptr;
  actor.attackCD.Start();
  // Idle() treats a dead unit as an error, but the cool-down and the event are due all the same.
  if (!actor.dead()) actor.actionIdle.Idle();
  actor.PersonEvent.SkillLoopEnd.Raise();
}

void ActionSkill::OnStateLeft(PersonState left) {
  // A normal end has forgotten its cast before it changes the state.
  if (left == PersonState::SkillLoop && looping()) {
    actor.attackCD.Start();
    actor.PersonEvent.SkillLoopBeBreak.Raise(std::exchange(loopSkillExecuter, nullptr));
  } else if (left == PersonState::SkillRise && riseing()) {
    // Without this, EndRise() would later pull the unit out of whatever replaced the wind-up.
    endTimer.Cancel();
    actor.attackCD.Start();
    // The pointer is cleared before the listeners run: they get the broken cast as an argument,
    // while riseing() is already false.
    actor.PersonEvent.SkillRiseBeBreak.Raise(std::exchange(riseSkillExecuter, nullptr));
  }
}

// --- Falling

void ActionDie::Init() {
  On(actor.personModel.PersonModelEvent.State, [this](PersonState left, PersonState) {
    // A unit brought back to life before the clip is over must not be finished by the alarm.
    if (left == PersonState::Die) endTimer.Cancel();
  });
}

void ActionDie::Die() {
  if (actor.dead()) return;
  Restart(ActionName::Die, ClipWrap::Once);
  // Set before the state and the event, so that dieing() is already true for whoever hears of
  // them.
  endTimer.Set(actor.clips.Length(ActionName::Die), [this] { actor.battle.DiePerson(actor); });
  actor.personModel.SetState(PersonState::Die);
  actor.PersonEvent.DieStart.Raise();
}

}  // namespace game
