/*
 * Turns touches into parts of the track by projecting the finger onto the line between its two
 * ends, then hands them to TouchedAt.
 */
#include "engine/widgets/Slider.h"

#include "engine/input/Input.h"
#include "engine/objects/Engine.h"

namespace engine {

void Slider::Pressed(bool down) {
  if (!IsEnabled()) return;
  if (down) return FollowFinger(true);
  dragFinished.Raise();
}

void Slider::Dragged(Vector2 way) {
  if (IsEnabled()) FollowFinger(false);
}

void Slider::FollowFinger(bool first) {
  const auto point = Input::PointOn(GetObject(), Service<Input>().CurrentTouch().position);
  if (!point) return;
  const Vector2 start = PointAt(0), length = PointAt(1) - start;
  // For a track of (200, 0), a finger at (50, 30) from its start gives 10000 / 40000 = 0.25. The
  // result can leave 0 to 1; SetValue clamps it.
  const float whole = glm::dot(length, length);
  if (whole <= 0) return;
  TouchedAt(glm::dot(Vector2(GetObject().ToLocal(*point)) - start, length) / whole, first);
}

}  // namespace engine
