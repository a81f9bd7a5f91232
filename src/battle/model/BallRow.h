#pragma once

namespace game {

/// The places of the row of skill balls, in pixels to the left of its right end. The rules need
/// them too: a ball cannot be used until it has flown to its slot.
struct BallRow {
  static constexpr int kLength = 9;
  static constexpr float ballSpeed = 1200;  // pixels a second
  static constexpr float ballWidth = 96, rightGap = 50;

  static constexpr float GetPosX(int slot) {
    return -((float(slot) + 0.5f) * ballWidth + rightGap);
  }
  static constexpr float GetBornPosX() { return GetPosX(kLength - 1); }
  static constexpr float FlightSeconds(int slot) {
    return (GetPosX(slot) - GetBornPosX()) / ballSpeed;
  }
};

}  // namespace game
