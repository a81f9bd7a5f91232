#pragma once
#include <functional>
#include <string>

#include "engine/widgets/text/Label.h"

namespace game {
using namespace engine;

/// Has a label count to its new value, in about a second. A new change takes the place of one that
/// is still under way, so the label always ends on the newest value.
class RollingNumber {
 public:
  using Write = std::function<std::string(int)>;

  /// Large values are shown at once, and so is everything on a hidden label.
  void Count(Label& label, int from, int to, Write write);

 private:
  Call counting;
};

}  // namespace game
