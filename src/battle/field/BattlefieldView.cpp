/*
 * Glides the watched point toward its target by at most speed times frame time, clamped so that it
 * lands there exactly.
 */
#include "battle/field/BattlefieldView.h"

namespace game {

void BattlefieldView::SetPostion(float value) {
  if (std::exchange(place, value) != value) onMove.Raise();
}

void BattlefieldView::Frame() {
  if (place != xTarget) {
    const float step = xTargetSpeed * Time().FrameTime();
    SetPostion(std::clamp(xTarget, place - step, place + step));
    if (place == xTarget) onReachTarget.Raise();
  }
  onUpdate.Raise();
}

}  // namespace game
