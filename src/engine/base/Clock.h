#pragma once
#include <cstdint>
#include <optional>

namespace engine {

/// The clocks of the running engine. Game time is scaled (battle speed, pause); real time is not.
class Clock {
 public:
  double GameTime() const { return gameTime; }          // seconds since the start, scaled
  float FrameTime() const { return frameTime; }         // scaled length of this frame
  double RealTime() const { return realTime; }          // seconds since the start
  float UnscaledFrameTime() const { return unscaled; }  // length of this frame
  int64_t FrameNumber() const { return frame; }
  float TimeScale() const { return scale; }
  void SetTimeScale(float value) { scale = value < 0 ? 0 : value; }

  /// The device's clock: Unix time in UTC with fractions, and its zone's distance from UTC in
  /// seconds at a moment. A test or a play sets the clock, which then runs on with the frames.
  double DeviceTime() const;
  int ZoneOffset(double unixSeconds) const;
  void SetDeviceTime(double unixSeconds);
  void SetZoneOffset(int seconds) { fixedZone = seconds; }

  /// Begins a frame of so many unscaled seconds.
  void Advance(double seconds);

  /// A moment counts as reached a little early, so that 40 frames of 0.025 s make a whole second.
  static constexpr double kEarly = 1e-6;

 private:
  double gameTime = 0, realTime = 0;
  float frameTime = 0, unscaled = 0, scale = 1;
  int64_t frame = 0;
  std::optional<double> deviceAtStart;  // device time when realTime was 0
  std::optional<int> fixedZone;
};

}  // namespace engine
