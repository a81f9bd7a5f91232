#pragma once
#include <algorithm>

#include "engine/objects/Engine.h"

namespace game {

/// For buttons that spend at once: the second tap of a double one is not meant to spend again, nor
/// are those of a player who taps on and on to hurry what he sees.
class DoubleTap {
 public:
  /// Returns whether this tap follows at once on another one.
  bool IsSecond() {
    constexpr double kSeconds = 0.4;
    const double now = engine::Time().RealTime();
    const bool isSecond = now < last + kSeconds;
    last = std::max(last, now);
    return isSecond;
  }
  /// Called when other buttons take the place of the one that was tapped, or will in some seconds.
  void Begin(double inSeconds = 0) { last = engine::Time().RealTime() + inSeconds; }

 private:
  double last = -1;
};

}  // namespace game
