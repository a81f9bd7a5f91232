#pragma once
#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

/// Calls once after a span of game time, and can be held meanwhile. A span of 0 lasts a frame.
class Alarm final : private Owner {
 public:
  /// Replaces a pending call. The alarm runs, even if the one before was paused.
  void Set(double seconds, std::function<void()> ring);
  void Cancel();
  void Pause();
  void Unpause();

  /// Returns true from `Set` until it rings or is cancelled, paused or not.
  bool IsSet() const { return bool(ring); }

  std::string Describe() const override { return "an alarm of the battle"; }

 private:
  void Run(double seconds);

  std::function<void()> ring;
  Call call;
  double due = 0;   // game time, while it runs
  double left = 0;  // seconds, while it is paused
};

}  // namespace game
