#pragma once
#include <array>
#include <atomic>
#include <cstdint>
#include <span>

namespace engine {

/// The last step before the sound output. Many sounds at once are held back to what the output can
/// take, which would otherwise cut off their peaks. Where music is cut off in the midst of a wave,
/// the rest of that wave runs out softly instead of cracking.
class Limiter {
 public:
  static constexpr float kLoudest = 0.95f;  // of 1

  /// Fades everything out, or in again. Any thread may ask for it.
  void SetAudible(bool value) { audible = value; }
  /// To be called just before music is cut off.
  void ExpectCut() { blocksToCut = 2; }
  /// Takes left and right in turn.
  void Run(std::span<float> samples);

 private:
  struct Side {
    float last = 0, before = 0;  // its last two samples
    float jump = 0;              // by how much the cut has moved it
  };
  void Smooth(std::span<float> samples);

  std::atomic<bool> audible = true;
  std::atomic<int> blocksToCut = 0;  // the cut lies before one of these blocks
  std::array<Side, 2> sides;
  size_t sinceCut = SIZE_MAX;  // samples
  float held = 1;              // what the last peak has left
  float faded = 1;
};

}  // namespace engine
