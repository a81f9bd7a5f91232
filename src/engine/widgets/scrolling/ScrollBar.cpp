#include "engine/widgets/scrolling/ScrollBar.h"

namespace engine {

void ScrollBar::ShowPlace(float value, float seenPart) {
  constexpr float kShortest = 0.1f;  // so that a finger can hold it in the longest list, too
  seen = std::clamp(seenPart, kShortest, 1.0f);
  SetValue(value);
  Show();
}

void ScrollBar::Show() {
  if (!front) return;
  const Rect track = Track();
  if (IsVertical()) {
    front->SetHeight(int(std::round(track.height * seen)));
  } else {
    front->SetWidth(int(std::round(track.width * seen)));
  }
  // It is moved from its present middle to where the middle belongs, whatever its pivot.
  const Rect rect = front->LocalRect();
  const Vector2 middle(GetObject().ToLocal({rect.x + rect.width / 2, rect.y + rect.height / 2, 0},
                                           front->GetObject()));
  const Vector2 way = PointAt(seen / 2 + Value() * (1 - seen)) - middle;
  front->GetObject().SetPosition(front->GetObject().Position() + Vector3(way, 0));
}

Rect ScrollBar::Track() const {
  if (const Ref<Widget> back = Get<Widget>()) return back->LocalRect();
  const Ref<TapBox> box = Get<TapBox>();
  return box ? box->LocalRect() : Rect{};
}

void ScrollBar::TouchedAt(float part, bool first) {
  if (seen >= 1) return;
  if (first) {
    grip = part - (seen / 2 + Value() * (1 - seen));
    if (std::abs(grip) > seen / 2) grip = 0;  // beside the front: it comes to the finger
  }
  SetValue((part - grip - seen / 2) / (1 - seen));
}

}  // namespace engine
