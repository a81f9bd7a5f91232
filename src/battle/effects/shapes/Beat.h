#pragma once
#include "battle/effects/Scope.h"

namespace game {

/// The pulse of a buff.
class Beat {
 public:
  struct Settings {
    bool atOnce = false;  // also at the start, and at each restart
    float every = 0;
    int times = Timers::kEndless;  // the one at once included
  };
  /// `done` follows the last tick.
  Beat(Scope& scope, Settings settings, std::function<void()> tick, std::function<void()> done = {})
      : scope(scope), settings(settings), tick(std::move(tick)), done(std::move(done)) {}

  /// Called again, it begins anew with all of its ticks.
  void Start() {
    timer.Cancel();
    if (settings.atOnce) tick();
    const bool countsFirst = settings.atOnce && settings.times != Timers::kEndless;
    timer.Cancel();  // the tick may have restarted it
    timer = scope.Repeat(
        settings.times - countsFirst, settings.every, [this](int) { tick(); }, done);
  }

 private:
  Scope& scope;
  Settings settings;
  std::function<void()> tick, done;
  Wait timer;
};

}  // namespace game
