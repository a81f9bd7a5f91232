#pragma once
#include <vector>

#include "engine/motion/Tween.h"

namespace engine {

/// Moves all running tweens once a frame, in the order in which they were started.
class Tweens {
 public:
  Tweens();
  void Add(Tween& tween);

  /// Returns whether a visible one is on its way to an end.
  bool AreSomeMoving() const;

 private:
  struct Run {
    Ref<Tween> tween;
    int number;
  };
  static bool IsOver(const Run& run);
  void Advance();
  std::vector<Run> runs;
};

}  // namespace engine
