#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

/// An object with a tap box that is on.
struct Touchable {
  /// The path below the root, with "#2" behind the second sibling of one name. It names the same
  /// thing again when the screen is made anew.
  std::string path;
  Ref<Object> object;

  /// Returns a window point at which a finger meets it; or nothing if it is covered or out of
  /// sight.
  std::optional<Vector2> Spot() const;
};

/// Returns those below an object, in the order of the tree.
std::vector<Touchable> TouchablesBelow(const Object& root);

}  // namespace engine
