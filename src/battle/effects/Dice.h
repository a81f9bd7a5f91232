#pragma once
#include "engine/objects/Engine.h"

namespace game {

/// Draws a number from 0 to 1; one that equals the chance passes.
inline bool Roll(float chance) { return engine::Random().Float() <= chance; }
/// The same, but one that equals the chance fails.
inline bool RollBelow(float chance) { return engine::Random().Float() < chance; }

/// Picks by the size of a cast: one ball, two, or any other number.
template <class Value>
Value ByMultiple(int multiple, Value one, Value two, Value three) {
  return multiple == 1 ? one : multiple == 2 ? two : three;
}

}  // namespace game
