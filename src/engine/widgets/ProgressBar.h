#pragma once
#include "engine/base/Event.h"
#include "engine/widgets/Widget.h"

namespace engine {

enum class BarDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
template <>
struct EnumNames<BarDirection> {
  static constexpr std::string_view names[] = {"LeftToRight", "RightToLeft", "BottomToTop",
                                               "TopToBottom"};
};

/// Shows how much there is of something, from nothing to all.
class ProgressBar : public Component {
 public:
  static void DescribeFields(Fields& fields);

  float Value() const { return value; }
  void SetValue(float value);  // kept within 0 and 1; what is no number counts as 0
  Event<> changed;             // when another value was set, by hand or by code

  BarDirection direction = BarDirection::LeftToRight;
  /// The part that grows: a sprite that can be filled is filled, anything else changes its length.
  Ref<Widget> front;
  Ref<Object> knob;  // goes with the end of the front

 protected:
  void Created() override;
  /// Brings the parts up to date with the value.
  virtual void Show();

  bool IsVertical() const { return direction >= BarDirection::BottomToTop; }
  bool IsReversed() const {
    return direction == BarDirection::RightToLeft || direction == BarDirection::TopToBottom;
  }
  /// The whole length, in this object's space.
  Rect Track() const { return track; }

 private:
  float value = 0;
  Rect track;
};

}  // namespace engine
