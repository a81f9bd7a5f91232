#pragma once
#include "engine/widgets/Slider.h"

namespace engine {

/// Shows which part of a scroll view's content is seen: 0 at the start and when all fits, 1 at the
/// end. Writing its value moves the view.
class ScrollBar : public Slider {
 public:
  ScrollBar() { direction = BarDirection::TopToBottom; }

  /// The place and the length of the front, as parts of the whole.
  void ShowPlace(float value, float seenPart);

 protected:
  void Show() override;
  Rect Track() const override;
  void TouchedAt(float part, bool first) override;

 private:
  float seen = 1;
  float grip = 0;  // how far from the front's middle the finger holds it
};

}  // namespace engine
