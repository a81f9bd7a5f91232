#pragma once
#include "engine/input/Pointer.h"

namespace engine {

/// Base of the effects that answer a finger: the object changes while it is touched, and comes back
/// afterwards. Switched off, it leaves the object alone; the tap box goes on working.
class PressEffect : public Component, public PointerListener {
 public:
  static void DescribeFields(Fields& fields);

  float seconds = 0.1f;  // that the change takes

  void Pressed(bool down) override;
  void Hovered(bool over) override;

 protected:
  void Disabled() override;
  /// How far the object is on its way to being hovered over and pressed, each from 0 to 1.
  virtual void Apply(float hovered, float pressed) = 0;

 private:
  void Go();
  bool isOver = false, isDown = false;
  float hovered = 0, pressed = 0;
  Call steps;
};

}  // namespace engine
