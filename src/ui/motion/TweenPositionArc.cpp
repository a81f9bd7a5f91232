/*
 * Places its object with each frame on a curve between two things, whose positions are read anew
 * so that the path follows them.
 */
#include "ui/motion/TweenPositionArc.h"

#include "engine/objects/Engine.h"

namespace game {

void TweenPositionArc::FirstFrame() {
  Chance& chance = Random();
  bulge = chance.Float(-5, 5);
  lean = chance.Float(0, 1);
  isFlying = true;
  Fly();
}

void TweenPositionArc::Frame() {
  if (!isFlying) return;
  flown += Time().FrameTime();
  Fly();
}

void TweenPositionArc::Fly() {
  if (!from || !to) return Vanish();
  const Vector3 start = from->WorldPosition(), goal = to->WorldPosition();
  // The centre lies off the midpoint, and turning from one radius to the other around it bends the
  // path.
  const Vector3 centre = (start + goal) / 2.0f - Vector3(lean, bulge, 0);
  GetObject().SetWorldPosition(
      centre + SlerpDirection(start - centre, goal - centre, std::min(flown, 1.0f)));
  if (flown >= 1 || SamePoint(GetObject().WorldPosition(), goal)) Vanish();
}

void TweenPositionArc::Vanish() {
  constexpr double kSeen = 0.1, kGone = 0.3;
  // Cleared first, so that Frame does not start these timers again while they run.
  isFlying = false;
  After(kSeen, [this] { GetObject().SetActive(false); });
  After(kGone, [this] { GetObject().Destroy(); });
}

}  // namespace game
