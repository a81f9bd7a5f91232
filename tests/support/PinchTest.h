#pragma once
#include "engine/input/Input.h"
#include "support/ScreenTest.h"

namespace game {

/// Screens that two fingers zoom.
class PinchTest : public ScreenTest {
 protected:
  /// The fingers go from one distance to another.
  void Pinch(Object& target, float from, float to) {
    Input& input = Service<Input>();
    const Vector2 middle = TestInput::SpotOf(target);
    input.PointerDown(middle, 1);
    input.PointerDown(middle + Vector2(from, 0), 2);
    for (const float at : {(from + to) / 2, to}) input.PointerMove(middle + Vector2(at, 0), 2);
    input.PointerUp(middle, 1);
    input.PointerUp(middle + Vector2(to, 0), 2);
    Pass(0.6);
  }
};

}  // namespace game
