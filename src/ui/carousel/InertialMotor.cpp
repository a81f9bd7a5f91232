/*
 * Turns drags into movement of the wheel and keeps it running after the release. Drag moves the
 * carousel at once and gathers momentum; LateFrame wears that down under a resting finger and,
 * once the finger is lifted, moves the wheel by it until it is nearly spent. Then Recenter hands
 * the wheel to the settling component. DragCarousel passes presses and drags on to the motor.
 */
#include "ui/carousel/InertialMotor.h"

#include "engine/widgets/scrolling/ScrollView.h"

namespace engine {

template <>
struct EnumNames<game::InertialMotor::DragEffect> {
  static constexpr std::string_view names[] = {"None", "Momentum", "MomentumAndSpring"};
};
template <>
struct EnumNames<game::InertialMotor::Movement> {
  static constexpr std::string_view names[] = {"Horizontal", "Vertical", "Unrestricted", "Custom"};
};

}  // namespace engine

namespace game {
namespace {

constexpr float kHalfScreen = 320;  // a wheel counts drags in half the screen's height
constexpr float kDragToMomentum = 0.0067f;
constexpr float kLeastMomentum = 0.01f;
constexpr double kCoastStep = 0.02;  // seconds that count for a frame

}  // namespace

void InertialMotor::DescribeFields(engine::Fields& fields) {
  fields.Add("DragEffectType", &InertialMotor::DragEffectType)
      .Add("MovementType", &InertialMotor::MovementType)
      .Add("MomentumAmount", &InertialMotor::MomentumAmount)
      .Add("CustomMovement", &InertialMotor::CustomMovement);
}

void InertialMotor::Press(bool down) {
  if (!down) {
    pressed = false;
    shouldMove = true;
    // With no momentum to run out, settling can begin at the release itself.
    if (DragEffectType == None) {
      if (const auto settling = Get<CarouselCenterOnChild>()) settling->Recenter();
    }
    return;
  }
  dragStarted = false;
  if (!IsEnabledAndActive()) return;
  pressed = shouldMove = true;
  // A touch stops a wheel that is still running, and settling is switched off so that it does not
  // pull against the finger.
  momentum = {0, 0};
  if (const auto settling = Get<CarouselCenterOnChild>()) settling->SetEnabled(false);
}

void InertialMotor::Drag(Vector2 way) {
  if (!IsEnabledAndActive() || !shouldMove) return;
  if (!std::exchange(dragStarted, true)) OnDragStarted.Raise();
  // A drag of 320 units becomes 1, which MoveRelative makes 140 along the rim by default: about 24
  // degrees on a radius of 330.
  way /= kHalfScreen;
  if (MovementType == Horizontal) way.y = 0;
  if (MovementType == Vertical) way.x = 0;
  if (MovementType == Custom) way *= CustomMovement;
  // That same drag adds 1 * 35 * 0.0067 = 0.2345, well above the 0.01 at which the wheel counts as
  // stopped.
  momentum =
      DragEffectType == None ? Vector2(0) : momentum + way * MomentumAmount * kDragToMomentum;
  if (const auto carousel = Get<CyclicCarousel3D>()) carousel->MoveRelative({way, 0});
}

void InertialMotor::SetCurrentMomentum(Vector2 value) {
  momentum = value;
  shouldMove = true;
}

void InertialMotor::LateFrame() {
  if (!shouldMove) return;
  if (pressed) {
    ScrollView::Coast(momentum, kCoastStep);  // a finger that holds still takes the momentum away
    return;
  }
  if (glm::length(momentum) > kLeastMomentum) {
    const Vector2 way = ScrollView::Coast(momentum, kCoastStep);
    if (const auto carousel = Get<CyclicCarousel3D>()) carousel->MoveRelative({way, 0});
    return OnMomentumMove.Raise();
  }
  momentum = {0, 0};
  const auto settling = Get<CarouselCenterOnChild>();
  // While settling is at work shouldMove stays set, so this is asked again each frame and
  // OnStoppedMoving waits for its end.
  if (settling && settling->IsEnabled()) return;
  // Cleared before the event, so that a listener which calls SetCurrentMomentum can set the wheel
  // going again.
  shouldMove = false;
  if (settling) settling->Recenter();
  OnStoppedMoving.Raise();
}

void DragCarousel::DescribeFields(engine::Fields& fields) {
  fields.Add("Carousel", &DragCarousel::Carousel)
      .Add("isPress", &DragCarousel::isPress)
      .Add("isDrag", &DragCarousel::isDrag);
}

void DragCarousel::Pressed(bool down) {
  if (isPress && Carousel && IsEnabledAndActive()) Carousel->Press(down);
}

void DragCarousel::Dragged(Vector2 way) {
  if (isDrag && Carousel && IsEnabledAndActive()) Carousel->Drag(way);
}

}  // namespace game
