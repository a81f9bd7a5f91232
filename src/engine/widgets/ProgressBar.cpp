/*
 * Holds a value from 0 to 1 and shows it in two places: as the fill of a front sprite and as the
 * position of a knob. SetValue raises its event after Show, so listeners find the parts up to
 * date.
 */
#include "engine/widgets/ProgressBar.h"

namespace engine {

void ProgressBar::DescribeFields(Fields& fields) {
  fields.Add("direction", &ProgressBar::direction)
      .Add("front", &ProgressBar::front)
      .Add("knob", &ProgressBar::knob)
      .Add("value", &ProgressBar::Value, &ProgressBar::SetValue);
}

void ProgressBar::SetValue(float newValue) {
  // The test for NaN comes first because std::clamp would let it through.
  newValue = std::isnan(newValue) ? 0 : std::clamp(newValue, 0.0f, 1.0f);
  if (value == newValue) return;
  value = newValue;
  Show();
  changed.Raise();
}

void ProgressBar::Show() {
  if (front) {
    // A front that already fills keeps its own direction. Any other is set up once: a sliced one
    // fills within its grid, the rest become Filled.
    const bool isFilled = front->Type() == SpriteType::Filled || front->Shape().slicedFilled;
    if (!isFilled) {
      front->SetFillDirection(IsVertical() ? FillDirection::Vertical : FillDirection::Horizontal);
      front->SetInverted(IsReversed());
      front->Shape().slicedFilled = front->Type() == SpriteType::Sliced;
      if (front->Type() != SpriteType::Sliced) front->SetType(SpriteType::Filled);
    }
    front->SetFillAmount(value);
  }
  if (knob) knob->SetPosition({PointAt(value), knob->Position().z});
}

Rect ProgressBar::Track() const {
  const Ref<Widget> whole = front ? Ref<Widget>(front) : Get<Widget>();
  if (!whole) return {};
  const Rect rect = whole->LocalRect();
  const Vector3 low = GetObject().ToLocal({rect.x, rect.y, 0}, whole->GetObject());
  return {low.x, low.y, rect.width, rect.height};
}

Vector2 ProgressBar::PointAt(float part) const {
  // Right to left, 0.25 on a track from 0 to 200 becomes 0.75, which gives x = 150.
  if (IsReversed()) part = 1 - part;
  const Rect track = Track();
  return IsVertical() ? Vector2(track.x + track.width / 2, track.y + track.height * part)
                      : Vector2(track.x + track.width * part, track.y + track.height / 2);
}

}  // namespace engine
