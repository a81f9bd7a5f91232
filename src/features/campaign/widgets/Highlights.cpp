/*
 * Runs two endless loops as routines, one fading its object and one moving it up and down. Each
 * step starts a short tween, waits slightly longer than the tween lasts, and then records where it
 * ended. The fade keeps its position in statics shared by all its objects, the bobbing in fields
 * of its own.
 */
#include "features/campaign/widgets/Highlights.h"

#include "engine/motion/Tween.h"
#include "ui/Toolkit.h"

namespace game {

void AlphaWin::Enabled() {
  static float CURRENT_TIME = 1;
  static bool IS_ADD_TIME = false;
  Start([this]() -> Routine {
    float current = CURRENT_TIME;
    for (bool isAdd = IS_ADD_TIME;;) {
      const float target = isAdd ? current + 0.1f : current - 0.1f;
      // Falls in steps of 0.1 until at or below 0.5, then rises until no longer below 1.
      isAdd = isAdd ? target < 1 : target <= 0.5f;
      Tween::FadeTo(GetObject(), target, {.from = Vector3(current), .seconds = 0.15f});
      co_await Seconds(0.155);
      // Stored after the wait, so a component enabled later starts from a finished step.
      CURRENT_TIME = current = target;
      IS_ADD_TIME = isAdd;
    }
  });
}

void JumpWin::Enabled() {
  Start([this]() -> Routine {
    constexpr float kStep = 3, kLow = 58, kHigh = 78;
    for (;;) {
      const float target = isUp ? current + kStep : current - kStep;
      // The turn comes after a limit is passed: from 68 it falls to 56 (not above 58), then climbs
      // to 80 (not below 78).
      isUp = isUp ? target < kHigh : target <= kLow;
      Tween::Move(GetObject(), {0, target, 0}, {.from = Vector3(0, current, 0), .seconds = 0.1f});
      co_await Seconds(0.105);
      current = target;
    }
  });
}

}  // namespace game
