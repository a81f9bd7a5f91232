#pragma once
#include <atomic>
#include <chrono>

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
  int Seconds() const { return int(Now()); }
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
