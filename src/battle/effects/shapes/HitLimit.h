#pragma once
#include "battle/effects/BuffExecuter.h"

namespace game {

/// Ends a buff after so many hits; with 0, never. Adding the buff again restarts the count.
class HitLimit {
 public:
  HitLimit(BuffExecuter& buff, int limit) : buff(buff), limit(limit) {
    buff.On(buff.BuffExecuterEvent.Reset, [this] { count = 0; });
  }

  void Count() {
    if (limit != 0 && ++count >= limit) buff.Destroy();
  }

 private:
  BuffExecuter& buff;
  int limit, count = 0;
};

}  // namespace game
