/*
 * Moves effects that are tied to units: some stay on a unit or circle it, one homes in on it, one
 * spans a band between two, and a dash carries the unit itself. Targets are plain pointers in the
 * settings, so the steps test them with `Present` before they read a position. When a target is
 * gone, a follower ends, a missile flies on to the last known x, and a line keeps that end where
 * it was.
 */
#include "battle/motions/Tracking.h"

#include "engine/motion/Particles.h"

namespace game {
namespace {

/// Moves one end of a line to its unit's point, unless a position was given or the unit is gone.
void FollowPoint(Vector3& end, Vector3 given, const Person* unit, int attachment) {
  // A given position of zero counts as not given.
  if (!SamePoint(given, {}) || !Present(unit)) return;
  // An attachment outside 0 to `kPoints` - 1 falls back to the body.
  const bool known = attachment >= 0 && size_t(attachment) < PersonAttachments::kPoints;
  end = unit->personAttachments.GetWorldPoint(known ? AttachmentDef(attachment)
                                                    : AttachmentDef::Body);
}

}  // namespace

void AniFollowPerson::Place() {
  if (Present(settings.target)) GetObject().SetPosition(settings.target->position());
}

void AniFollowPerson::Start() {
  AniBase::Start();
  // Ends it at the moment of removal; `Frame` also ends it when the target was not present to
  // begin with.
  if (settings.target) On(settings.target->PersonEvent.Destroy, [this] { OnEnd(); });
}

void AniFollowPerson::Frame() { Present(settings.target) ? Place() : OnEnd(); }

void AniFollowPersonOnce::Start() {
  AniFollowPerson::Start();
  EndAfter(settings.length);
}

void AniFollowPersonOnceFixedTime::Start() {
  if (settings.affectTime > 0) timers.After(settings.affectTime, [this] { Hit(settings.target); });
  AniFollowPersonOnce::Start();
}

void AniRotatePerson::Step(float seconds) {
  if (!Present(settings.target)) return;
  GetObject().TurnAbout(settings.target->personAttachments.GetBodyBattlePoint(), {0, 1, 0},
                        settings.angle * seconds);
}

// --- Missiles

void AniStraightTrackPerson::Place() {
  GetObject().SetPosition(settings.start);
  if (Present(settings.target)) TakeAim();
}

void AniStraightTrackPerson::Start() {
  if (!Present(settings.target)) return OnEnd();
  TakeAim();
  On(settings.target->PersonEvent.Move, [this] { TakeAim(); });
  AniBase::Start();
}

void AniStraightTrackPerson::TakeAim() {
  const Person& target = *settings.target;
  targetX = target.x();
  // Aims at half the model's height: for a unit at y 0 with a height of 2, at y 1.
  const Vector3 middle(0, target.personModel.gModelInfo->height / 2, 0);
  speedV3 = Aim(target.position() + middle) * settings.speed;
}

void AniStraightTrackPerson::Step(float seconds) {
  if (ended()) return;
  // A unit that is put elsewhere raises no move, and the missile might then fly on for ever.
  if (Present(settings.target) && settings.target->x() != targetX) TakeAim();
  const float before = x();
  GetObject().SetPosition(GetObject().Position() + speedV3 * seconds);
  // Comes before the test for the end, so that the last stretch can still hit. From 2.8 to 3.1
  // with the target at 3, the passing kind handles that stretch and then the flight ends.
  Pass(before, x());
  if (Reached(before, targetX, x()) || settings.speed <= 0) OnEnd();
}

// --- Lines

void AniLine::Place() {
  bands = GetObject().Below<Particles>(Sweep::All);
  std::erase_if(bands, [](const Ref<Particles>& one) { return one->Stretch() == 0; });
  // Must be read before `FixedStep` below, which fills `from` and `to` with the units' points,
  // after which a given point could not be told from a followed one.
  const bool hasPoint = !SamePoint(from, {}) || !SamePoint(to, {});
  const bool showEffect = settings.start != settings.target || hasPoint;
  for (const Ref<Object>& child : GetObject().Children()) child->SetActive(showEffect);
  FixedStep();
}

void AniLine::Start() {
  AniBase::Start();
  EndAfter(settings.length);
  const bool lacksStart = !Present(settings.start) && SamePoint(from, {});
  const bool lacksEnd = !Present(settings.target) && SamePoint(to, {});
  if (lacksStart) Debugger::LogError("AniLine未设置开始");
  if (lacksEnd) Debugger::LogError("AniLine未设置结束");
  if (lacksStart || lacksEnd) OnEnd();
}

void AniLine::FixedStep() {
  FollowPoint(from, settings.startPosition, settings.start, settings.startAttachment);
  FollowPoint(to, settings.targetPosition, settings.target, settings.targetAttachment);
  GetObject().SetWorldPosition(to);
  GetObject().LookAt(from);
  for (const Ref<Particles>& band : bands) {
    // The length is counted in start sizes: 6 apart with a size of 2 gives -3. The floor of 0.01
    // keeps the stretch from becoming zero when both ends meet.
    band->SetStretch(-std::max(glm::distance(from, to), 0.01f) / band->StartSize());
  }
  if (const Ref<Object> startEffect = Find("start")) startEffect->SetWorldPosition(from);
}

// --- Dashes

PersonMoveToTarget::PersonMoveToTarget(Settings settings) : settings(settings) {
  // The motion sits on the unit's own object, which has to outlast it.
  endDestroyGameObject = false;
  ridesUnit = true;
}

float PersonMoveToTarget::Before(const Person& runner, const Person& targetPerson) {
  // With an attack distance of 2 and the other at 5, a runner from 0 stops at 4 and one from 8
  // stops at 6.
  const float side = targetPerson.x() > runner.x() ? -1 : 1;
  return targetPerson.x() + runner.personModel.attackDistance * 0.5f * side;
}

void PersonMoveToTarget::Step(float seconds) {
  const Ref<Person> actor = Get<Person>();
  if (ended() || !actor) return;
  // `way` carries the direction and the speed's sign is ignored: at speed 4, a frame of 0.025
  // moves 0.1 towards the target on either side.
  const float way = settings.targetX - x(), step = std::abs(settings.moveSpeed) * seconds;
  if (settings.moveSpeed != 0 && step < std::abs(way))
    return actor->MoveBy(std::copysign(step, way));
  if (way != 0) {
    GetObject().SetPosition({settings.targetX, actor->position().y, actor->position().z});
    // Setting the position raises no event, so the rest of the way is announced by hand; missiles
    // aimed at this unit listen for it.
    actor->PersonEvent.Move.Raise(way);
  }
  OnEnd();
}

}  // namespace game
