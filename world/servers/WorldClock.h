#pragma once
#include <atomic>
#include <chrono>
#include <cmath>

#include "engine/base/Clock.h"

namespace game::world {

/// The time by which the servers live: the machine's, or that of the client whose clock they
/// follow, since a play's hour may pass within a second.
class WorldClock {
 public:
  double Now() const {  // Unix seconds
    const double told = time;
    if (told > 0) return told;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
  }
  /// The protocol's seconds end in 2038, so a clock that stands at 2036 or later is read as one
  /// that has begun again in 1970. That is 3445 weeks earlier, with the same hour and weekday.
  int Seconds() const { return int(std::fmod(Now(), 3445.0 * 7 * 24 * 3600)); }
  /// How far the player's device is east of UTC, in seconds.
  int DeviceZone() const { return zone; }
  void Set(double unixSeconds, int deviceZone) {
    time = unixSeconds;
    zone = deviceZone;
  }

 private:
  std::atomic<double> time = 0;  // 0 = nobody has told it
  std::atomic<int> zone = engine::Clock().ZoneOffset(Now());
};

}  // namespace game::world
