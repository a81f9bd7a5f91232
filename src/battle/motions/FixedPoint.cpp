/*
 * Times the hits of effects that do not move their object. Hits come from timers, from a sweep
 * that advances in each frame, or from the steps of a unit. A sweep tests the whole stretch since
 * the last frame, so a long frame skips nobody.
 */
#include "battle/motions/FixedPoint.h"

namespace game {
namespace {

/// How far a sweep comes in a frame. One without a duration covers its whole way at once.
float SweepStep(float way, float length, float seconds) {
  // A way of 6 in 2 seconds gives 1.5 for a frame of half a second.
  return length > 0 ? way / length * seconds : way;
}

}  // namespace

void AniFixedPointOnce::Start() {
  EndAfter(settings.length);
  AniFixedPoint::Start();
}

void AniFixedPointOnceFixedTime::Start() {
  if (settings.affectTime == 0) {
    Hit();
  } else {
    timers.After(settings.affectTime, [this] { Hit(); });
  }
  AniFixedPointOnce::Start();
}

void AniFixedPointOnceInterval::Start() {
  AniFixedPointOnce::Start();
  timers.Every(settings.affectInterval, [this] { Hit(); });
}

void AniFixedPointOnceNearToFar::Sweep(float first, float direction, float seconds) {
  const float ahead = GetObject().Forward().x;
  // With `pt` at 10, a length of 6 and `ahead` 1, the line runs from 10 to 16, or back from 16
  // with direction -1.
  const auto lineX = [&] { return settings.pt.x + ahead * (first + direction * travelled); };
  const float before = lineX();
  travelled += SweepStep(settings.affectLength, settings.length, seconds);
  HitCrossed(settings.affectPersons, before, lineX(), settings.affectSingle);
}

void AniFixedPointOnceOutsideToInside::MoveFronts(float first, float direction, float seconds) {
  const float before = first + direction * travelled;
  travelled += SweepStep(settings.affectRadius, settings.length, seconds);
  const float now = first + direction * travelled;
  for (Person* unit : settings.affectPersons) {
    if (!IsAlive()) return;
    // Comparing distances from `pt` covers both sides with one front.
    if (Present(unit) && Crosses(before, now, std::abs(unit->x() - settings.pt.x))) Hit(unit);
  }
}

AniFixedPointDistance::AniFixedPointDistance(Settings settings)
    : settings(settings), pt(settings.target ? settings.target->x() : 0) {
  endDestroyGameObject = false;
}

void AniFixedPointDistance::Start() {
  AniBase::Start();
  EndAfter(settings.length);
}

void AniFixedPointDistance::Step(float) {
  if (!Living(settings.target)) return;
  const float moved = settings.target->x() - pt;
  if (std::abs(moved) < settings.distance) return;
  // Moves on by one distance only and keeps the rest. With distance 2, a jump from 10 to 15 hits
  // in two successive frames and leaves 1 over.
  pt += std::copysign(settings.distance, moved);
  Hit(settings.target);
}

void AniOnceFixedTime::Start() {
  if (settings.affectTime > 0) timers.After(settings.affectTime, [this] { Hit(settings.target); });
  AniBase::Start();
  EndAfter(settings.length);
}

}  // namespace game
