#pragma once
#include "engine/base/Event.h"
#include "engine/widgets/Sprite.h"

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
  void SetValue(float newValue);  // kept within 0 and 1; what is no number counts as 0
  Event<> changed;                // when another value was set, by hand or by code

  BarDirection direction = BarDirection::LeftToRight;
  Ref<Sprite> front;  // is filled that far; a clock stays one
  Ref<Object> knob;   // stands where the filled part ends

 protected:
  void Created() override { Show(); }
  /// Brings the parts up to date with the value.
  virtual void Show();

  /// The whole length, in this object's space.
  virtual Rect Track() const;
  bool IsVertical() const { return direction >= BarDirection::BottomToTop; }
  bool IsReversed() const {
    return direction == BarDirection::RightToLeft || direction == BarDirection::TopToBottom;
  }
  /// The point of the track's middle line that belongs to a part of its length, from 0 to 1.
  Vector2 PointAt(float part) const;

 private:
  float value = 0;
};

}  // namespace engine
