#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "app/time/Timer.h"
#include "engine/objects/Engine.h"
#include "engine/text/Dates.h"

namespace game {

/// A moment that comes again and again in the server's zone. A field left out fits every value, one
/// without any number never fits.
struct TimePoint {
  using Numbers = std::optional<std::vector<int>>;
  Numbers month{}, day{}, hour{}, minute{}, second{};
  bool Fits(const WallTime& time) const;
};

/// The server's clock as the client knows it, calls at points of the server's calendar, and timers
/// to lend. It lives as long as the client.
class TimeMgr final : public Owner {
 public:
  static constexpr int kServerZone = 28800;  // seconds east of UTC
  static constexpr int GetServerTimeZone() { return kServerZone; }

  /// Unix seconds with their fraction. Until the first login this is the device's clock.
  double ServerTime() const;
  void SetServerTime(double unixSeconds);

  /// What a clock on a wall beside the server shows.
  WallTime ServerWallTime() const;

  /// Runs at every second that fits, as long as the owner lives. After a long sleep of the device a
  /// point that was missed comes once.
  Subscription OnTimePoint(Owner& owner, TimePoint when, std::function<void()> run);
  Subscription OnHour(Owner& owner, std::function<void()> run);
  Subscription OnHalfHour(Owner& owner, std::function<void()> run);

  /// A stopped timer without listeners, which is the borrower's until it is returned.
  Timer& BorrowTimer(double interval, int repeatCount);
  void ReturnTimer(Timer& timer);

  std::string Describe() const override { return "the server's clock"; }

 private:
  struct Point {
    TimePoint when;
    Event<> due;
  };
  void CheckSeconds();
  void CheckSecond(const WallTime& time);

  double difference = 0;  // the server's clock minus the device's
  std::vector<std::shared_ptr<Point>> points;
  int64_t checked = 0;  // the last second of the server that was looked at
  Call check;
  std::vector<std::unique_ptr<Timer>> timers;
  std::deque<Timer*> freeTimers;
};

/// The server's time in whole seconds.
UnixSeconds ServerNow();

}  // namespace game
