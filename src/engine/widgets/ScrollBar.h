#pragma once
#include "engine/widgets/Slider.h"

namespace engine {

/// Shows which part of a scroll view's content is seen: 0 at the start and when all fits, 1 at the
/// end. Writing its value moves the view.
class ScrollBar : public Slider {
 public:
  static void DescribeFields(Fields& fields);

  float SeenPart() const { return seenPart; }  // the length of its front
  void SetSeenPart(float value);

 protected:
  void Show() override;
  float ValueAt(float part) const override;
  void Grab(float part) override;

 private:
  float seenPart = 1;
  float grip = 0;  // where on the front the finger holds it
};

}  // namespace engine
