#pragma once
#include <atomic>
#include <span>

namespace engine {

/// The last step before the sound output. Many sounds at once are held back to what the output can
/// take, which would otherwise cut off their peaks.
class Limiter {
 public:
  static constexpr float kLoudest = 0.95f;  // of 1

  /// Fades everything out, or in again. Any thread may ask for it.
  void SetAudible(bool value) { audible = value; }
  /// Takes left and right in turn.
  void Run(std::span<float> samples);

 private:
  std::atomic<bool> audible = true;
  float held = 1;  // what the last peak has left
  float faded = 1;
};

}  // namespace engine
