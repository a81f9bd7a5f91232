#pragma once
#include "engine/objects/Object.h"

namespace engine {

/// Hears the mouse wheel over its object and all below it, where no list takes it.
class WheelEvents final : public Component {
 public:
  static WheelEvents& Of(Object& object) { return object.GetOrAttach<WheelEvents>(); }

  Event<float> turned;  // in notches; positive is away from the player
};

}  // namespace engine
