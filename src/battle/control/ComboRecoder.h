#pragma once
#include "app/time/Timer.h"

namespace game {

/// Counts our skill hits that follow one another quickly.
class ComboRecoder final : public Owner {
 public:
  explicit ComboRecoder(float keepSeconds) : activeTimer(keepSeconds, 1) {
    On(activeTimer.onTimer, [this] {
      crtCount = 0;
      countChange.Raise();
    });
  }

  Event<> countChange;
  int count() const { return crtCount; }
  int max() const { return maxCount; }
  bool comboActive() const { return activeTimer.IsRunning(); }

  /// Counts one hit.
  void Hurt() {
    activeTimer.ResetPlay();
    if (paused) activeTimer.Stop();  // a hit in a close-up keeps until that is over
    maxCount = std::max(maxCount, ++crtCount);
    countChange.Raise();
  }

  void Pause() {
    paused = true;
    activeTimer.Stop();
  }
  void Unpause() {
    if (std::exchange(paused, false) && crtCount > 0) activeTimer.Play();
  }

 private:
  Timer activeTimer;
  int crtCount = 0, maxCount = 0;
  bool paused = false;
};

}  // namespace game
