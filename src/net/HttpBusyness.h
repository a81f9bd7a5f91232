#pragma once
#include "engine/base/Event.h"

namespace game {

/// Tells whether the player waits for a server: counts the requests, to either server, that say so.
class HttpBusyness {
 public:
  engine::Event<> onBusynessStart, onBusynessEnd;

  void BusynessCountIncrement() {
    if (++count == 1) onBusynessStart.Raise();
  }
  void BusynessCountDescending() {
    if (--count == 0) onBusynessEnd.Raise();
  }
  bool IsBusy() const { return count > 0; }

 private:
  int count = 0;
};

}  // namespace game
