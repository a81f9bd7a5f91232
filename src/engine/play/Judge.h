#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Vectors.h"

namespace engine {

/// Looks over what the interface shows, as a person would look over a picture of it.
struct Judge {
  static constexpr Vector2 kSmallestTouch{64, 56};

  /// A strip of the design screen that no words may reach into.
  std::optional<Rect> freeLane;

  /// Returns one line for each flaw, with the path of its object.
  std::vector<std::string> Findings() const;
};

}  // namespace engine
