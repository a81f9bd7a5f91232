#pragma once
#include "engine/input/Pointer.h"
#include "ui/carousel/CarouselCenterOnChild.h"

namespace game {

/// Turns a wheel under the finger and lets it run on when the finger has let go.
class InertialMotor final : public Component {
 public:
  enum DragEffect { None, Momentum, MomentumAndSpring };
  enum Movement { Horizontal, Vertical, Unrestricted, Custom };
  static void DescribeFields(engine::Fields& fields);

  DragEffect DragEffectType = MomentumAndSpring;
  Movement MovementType = Vertical;
  float MomentumAmount = 35;
  Vector2 CustomMovement{1, 0};  // how much of each direction counts for `Custom`
  Event<> OnDragStarted, OnMomentumMove, OnStoppedMoving;

  void Press(bool down);
  void Drag(Vector2 way);  // in UI units
  bool IsDragging() const { return pressed && dragStarted; }
  Vector2 CurrentMomentum() const { return momentum; }
  void SetCurrentMomentum(Vector2 value);

 protected:
  void LateFrame() override;

 private:
  Vector2 momentum{0};
  bool pressed = false, dragStarted = false, shouldMove = false;
};

/// Hands the finger on it over to the motor of a wheel.
class DragCarousel final : public Component, public PointerListener {
 public:
  static void DescribeFields(engine::Fields& fields);

  Ref<InertialMotor> Carousel;
  bool isPress = true, isDrag = true;  // what it hands over

  void Pressed(bool down) override;
  void Dragged(Vector2 way) override;
  bool TakesDrags() const override { return isDrag; }
};

/// Keeps drags that begin on its object from whatever lies around it.
class UIDragWrap final : public Component, public PointerListener {
 public:
  bool TakesDrags() const override { return true; }
};

}  // namespace game
