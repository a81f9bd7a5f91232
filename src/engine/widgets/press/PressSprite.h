#pragma once
#include "engine/input/Pointer.h"

namespace engine {

/// Shows the pressed picture of a button while a finger is on it, and its words a little lower. The
/// atlas has that picture under the name of the sprite with "-down" behind it.
class PressSprite : public Component, public PointerListener {
 public:
  static void DescribeFields(Fields& fields);

  Ref<Object> words;
  Vector3 offset{0, -2, 0};  // of the words while pressed

  void Pressed(bool down) override;

 protected:
  void Disabled() override { Show(false); }

 private:
  void Show(bool down);
  std::string normal;  // the sprite that comes back afterwards; empty while it is not pressed
};

}  // namespace engine
