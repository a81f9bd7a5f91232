/*
 * Runs the life of an effect from its timers to its removal. The end is raised once and then
 * removes the object or the motion alone, as the flags say; a removal from outside skips that
 * event. Pausing stops the timers, and with them the steps of each frame.
 */
#include "battle/motions/AniBase.h"

#include "battle/field/BattlePool.h"
#include "engine/motion/Particles.h"

namespace game {

/// A motion whose holder has ended is removed, so its own handlers then never run.
Owner& AniBase::Listener() { return holder ? *holder : *this; }

AniBase& AniBase::WhenOver(std::function<void()> handler) {
  Listener().On(AniEvent.End, std::move(handler));
  return *this;
}

AniBase& AniBase::RunsOn() {
  Unpause();
  runsOn = true;
  return *this;
}

void AniBase::Remove() { ridesUnit ? DestroyComponent() : DestroyGameObject(); }

void AniBase::OnEnd() {
  // Marked as over before the event is raised, so a handler that ends the motion again changes
  // nothing.
  if (!IsAlive() || std::exchange(over, true)) return;
  AniEvent.End.Raise();
  if (endDestroyGameObject) return DestroyGameObject();
  if (endDestroy) DestroyComponent();
}

void AniBase::DestroyGameObject() {
  if (!IsAlive()) return;  // the object may serve somebody else by now
  // Otherwise an object frozen by `Pause` would go back to the pool frozen.
  Unpause();
  Object& object = GetObject();
  Destroy();
  returnGO&& object.Get<Loan>() ? BattlePool::Return(object) : object.Destroy();
}

void AniBase::Destroyed() {
  AniEvent.Destroy.Raise();
  AniEvent.Destroy.Clear();
}

void AniBase::Pause() {
  if (runsOn) return;
  timers.SetPaused(true);
  // On a unit only the timers stop, since freezing the object would freeze the unit itself.
  frozen = !ridesUnit;
  if (frozen) PauseBelow(GetObject());
}

void AniBase::Unpause() {
  timers.SetPaused(false);
  if (std::exchange(frozen, false)) GoOnBelow(GetObject());
}

void AniBase::Frame() {
  if (!paused()) Step(Time().FrameTime());
}

void AniBase::EndAfter(float seconds) {
  timers.After(seconds, [this] { OnEnd(); });
}

void AniBase::HitCrossed(const Persons& candidates, float from, float to, bool eachOnce) {
  for (Person* unit : candidates) {
    // A handler of the previous hit may have removed this motion.
    if (!IsAlive()) return;
    if (!Present(unit) || !Crosses(from, to, unit->x())) continue;
    if (eachOnce) {
      if (std::ranges::find(affectedPersons, unit) != affectedPersons.end()) continue;
      affectedPersons.push_back(unit);
    }
    Hit(unit);
  }
}

Vector3 AniBase::Aim(Vector3 point) {
  Object& object = GetObject();
  const Ref<Object> parent = object.Parent();
  object.LookAt(parent ? parent->ToWorld(point) : point);
  return object.Rotation() * Vector3(0, 0, 1);
}

}  // namespace game
