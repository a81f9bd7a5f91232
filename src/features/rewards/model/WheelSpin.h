#pragma once
#include <cmath>

namespace game {

/// One spin of the turntable: it speeds up, slows down, and creeps on to its sector.
class WheelSpin {
 public:
  static constexpr int kSectors = 6;
  static constexpr int kStepsPerSecond = 40;
  static constexpr int kLeastOffset = -25, kMostOffset = 24;  // degrees from the sector's middle

  WheelSpin(int sector, int offset)
      : stopAngle(offset + (sector >= 1 && sector <= kSectors ? 390 - 60 * sector : 0)) {}

  void Step() {
    if (HasStopped()) return;
    if (++steps <= kStepsOfPush) {
      if (rollsp < kTopSpeed) rollsp += 10;
    } else if (rollsp > kCreepSpeed) {
      rollsp -= 4;
    } else {
      doEnd = true;
    }
    angle = std::fmod(angle + 360 - float(rollsp) / kStepsPerSecond, 360.0f);
    if (doEnd && std::abs(std::remainder(angle - float(stopAngle), 360.0f)) < 3) rollsp = 0;
  }

  bool HasStopped() const { return doEnd && rollsp == 0; }
  float Angle() const { return angle; }  // from 0 to 360

 private:
  static constexpr int kStepsOfPush = 3 * kStepsPerSecond;
  static constexpr int kTopSpeed = 800, kCreepSpeed = 50;  // degrees a second

  int stopAngle;
  int steps = 0, rollsp = 0;
  bool doEnd = false;  // it is looking for its stop
  float angle = 0;
};

}  // namespace game
