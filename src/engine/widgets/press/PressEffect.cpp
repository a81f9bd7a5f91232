/*
 * Touches only set goals; one repeating call then moves both amounts towards them each frame and
 * ends itself on arrival. Disabling drops the call and puts the object back at once.
 */
#include "engine/widgets/press/PressEffect.h"

#include "engine/objects/Engine.h"

namespace engine {

void PressEffect::DescribeFields(Fields& fields) { fields.Add("seconds", &PressEffect::seconds); }

void PressEffect::Pressed(bool down) {
  isDown = down;
  Go();
}

void PressEffect::Hovered(bool over) {
  isOver = over;
  Go();
}

void PressEffect::Disabled() {
  steps.Cancel();
  isOver = isDown = false;
  if (hovered == 0 && pressed == 0) return;
  hovered = pressed = 0;
  Apply(0, 0);
}

void PressEffect::Go() {
  // A running call reads the new goals by itself.
  if (!IsEnabledAndActive() || steps.IsPending()) return;
  steps = Every(
      0, 0,
      [this] {
        const float step = seconds > 0 ? Time().UnscaledFrameTime() / seconds : 1;
        const auto toward = [step](float from, bool goal) {
          return goal ? std::min(from + step, 1.0f) : std::max(from - step, 0.0f);
        };
        hovered = toward(hovered, isOver);
        pressed = toward(pressed, isDown);
        Apply(hovered, pressed);
        // Exact comparison works because the steps are clamped to 0 and 1.
        if (hovered == float(isOver) && pressed == float(isDown)) steps.Cancel();
      },
      CallClock::Real);
}

}  // namespace engine
