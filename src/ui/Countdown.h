#pragma once
#include <functional>
#include <optional>

#include "app/time/TimeMgr.h"

namespace game {

enum CountdownOrder { DrawThenLower, LowerThenDraw };

/// A clock that runs down on the screen, in real time: no battle hurries or holds it.
///
///     Countdown left{this};
///     left.Until(activity->end_time, {.draw = [this](int s) { time->SetText(ClockText(s)); }});
class Countdown final {
 public:
  struct Steps {
    std::optional<double> first = {};  // seconds until it is first drawn
    CountdownOrder order = DrawThenLower;
    std::function<void(int seconds)> draw = {};
    std::function<void()> end = {};  // once
  };

  explicit Countdown(Owner* owner) : owner(*owner) {}

  /// Counts to a moment of the server's clock, which is asked each time. Drawn at once.
  void Until(UnixSeconds moment, Steps steps);
  /// Counts a number of seconds down by itself, from the next second on.
  void From(int seconds, Steps steps);
  void Stop();
  bool IsRunning() const { return tick.IsPending(); }

 private:
  void Begin(double first, std::function<void()> step);
  void End(const Steps& steps);

  Owner& owner;
  Call tick;
  int run = 0;  // counts its starts and stops
};

}  // namespace game
