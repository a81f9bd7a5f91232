#include "ui/Countdown.h"

#include <climits>

namespace game {

void Countdown::Until(UnixSeconds moment, Steps steps) {
  Begin(steps.first.value_or(0), [this, moment, steps = std::move(steps)] {
    const int seconds = int(std::clamp<int64_t>(moment - ServerNow(), 0, INT_MAX));
    if (seconds == 0) return End(steps);
    if (steps.draw) steps.draw(seconds);
  });
}

void Countdown::From(int seconds, Steps steps) {
  Begin(steps.first.value_or(1), [this, seconds, steps = std::move(steps)]() mutable {
    const int mine = run;
    if (steps.order == LowerThenDraw) --seconds;
    if (steps.draw) steps.draw(std::max(seconds, 0));
    if (steps.order == DrawThenLower) --seconds;
    const bool isOver = steps.order == LowerThenDraw ? seconds <= 0 : seconds < 0;
    if (isOver && mine == run) End(steps);  // drawing may have stopped it or begun another
  });
}

void Countdown::Begin(double first, std::function<void()> step) {
  ++run;
  tick = owner.Every(first, 1, std::move(step), CallClock::Real);
}

void Countdown::Stop() {
  ++run;
  tick.Cancel();
}

void Countdown::End(const Steps& steps) {
  Stop();
  if (steps.end) steps.end();
}

}  // namespace game
