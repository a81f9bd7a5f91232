/*
 * Moves effects between points in a straight line, there and back, on an arc or along a random
 * curve. The straight kinds share one path: `SetOut` fixes the velocity, `Step` moves and hands
 * the stretch to `Pass` for hits, and `Arrive` then ends the flight or turns it round.
 */
#include "battle/motions/TwoPoint.h"

namespace game {

void AniTwoPointStraight::Place() {
  GetObject().SetPosition(settings.start);
  SetOut(settings.end);
}

void AniTwoPointStraight::SetOut(Vector3 goal) {
  fromX = x();
  goalX = goal.x;
  speedV3 = Aim(goal) * settings.speed;
}

void AniTwoPointStraight::Step(float seconds) {
  if (ended()) return;
  const float before = x();
  GetObject().SetPosition(GetObject().Position() + speedV3 * seconds);
  Pass(before, x());
  // With no way along x there is nothing to cross, so such a flight arrives in its first step, as
  // does one without speed.
  if (Reached(fromX, goalX, x()) || fromX == goalX || settings.speed <= 0) Arrive();
}

void AniTwoPointStraightThrough::Pass(float from, float to) {
  HitCrossed(settings.affectPersons, from, to, settings.affectSingle);
}

void AniTwoPointPingPongThrough::Arrive() {
  // The first arrival sets `back` and sets out again from where the object now is; the second ends
  // the motion.
  if (std::exchange(back, true)) return OnEnd();
  if (IsAlive()) SetOut(settings.start);
}

void AniTwoPointStraightOutRorate::Step(float seconds) {
  GetObject().SetPosition(
      MoveToward(GetObject().Position(), settings.end, settings.speed * seconds));
  if (Reached(settings.start.x, settings.end.x, x()) || settings.speed <= 0) OnEnd();
}

// --- Arcs

void AniTwoPointParabola::Place() {
  GetObject().SetPosition(settings.ptStart);
  Aim(settings.ptTarget);
  yaw = GetObject().Euler().y;
  const Vector3 distance = settings.ptTarget - settings.ptStart;
  const float speedX = std::abs(settings.speedX);
  // Leaves `speed` at zero, which `Step` takes as the sign to jump to the target.
  if (distance.x == 0 || speedX == 0) return;
  const float time = std::abs(distance.x) / speedX;
  speed = {std::copysign(speedX, distance.x), speedX * std::tan(glm::radians(settings.angleStart)),
           distance.z / time};
  // Solves y = v * t + a * t * t / 2 for a. Over 6 along x at speed 3 and 45 degrees on level
  // ground, the time is 2, the upward speed 3 and `acc` -3.
  acc = (distance.y - std::abs(speed.y) * time) * 2 / (time * time);
  Tilt();
}

void AniTwoPointParabola::Step(float seconds) {
  if (ended()) return;
  if (speed.x == 0) {
    GetObject().SetPosition(settings.ptTarget);
    return OnEnd();
  }
  speed.y += acc * seconds;
  Tilt();
  // `speed.y` already holds the whole step's gain, so half of it is taken back. From 3 with `acc`
  // -3, a step of 0.1 rises 0.27 + 0.015 = 0.285, and the arc does not depend on the frame length.
  const Vector3 lag(0, 0.5f * acc * seconds * seconds, 0);
  GetObject().SetPosition(GetObject().Position() + speed * seconds - lag);
  if (speed.x > 0 ? x() > settings.ptTarget.x : x() < settings.ptTarget.x) OnEnd();
}

void AniTwoPointParabola::Tilt() {
  if (!settings.IsRotate) return;
  GetObject().SetEuler({-glm::degrees(std::atan2(speed.y, std::abs(speed.x))), yaw, 0});
}

void AniTwoPointIrregular::Place() {
  if (settings.TargetGO) GetObject().SetWorldPosition(settings.TargetGO->WorldPosition());
}

void AniTwoPointIrregular::Start() {
  AniBase::Start();
  bend.y = Random().Float(-5, 5);
  bend.x = Random().Float(0, 1);
}

void AniTwoPointIrregular::Step(float seconds) {
  if (way >= 1 || !settings.TargetGO || !settings.StartGO) return;
  way = std::clamp(way + settings.SpeedX * seconds, 0.0f, 1.0f);
  // Both ends are read anew in each step, so the curve follows objects that move.
  const Vector3 from = settings.TargetGO->WorldPosition(), to = settings.StartGO->WorldPosition();
  const Vector3 centre = (from + to) / 2.0f - bend;
  GetObject().SetWorldPosition(way < 1 ? centre + SlerpDirection(from - centre, to - centre, way)
                                       : to);
}

}  // namespace game
