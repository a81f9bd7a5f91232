/*
 * Keeps the server's clock as the device's clock plus a difference, and raises events at points of
 * the server's calendar. OnTimePoint adds a point and starts a check that runs once per real
 * second. CheckSeconds works through the seconds since `checked`, drops points without listeners
 * and cancels itself when none is left. Timers are lent from a queue of returned ones, while
 * `timers` owns them throughout.
 */
#include "app/time/TimeMgr.h"

#include "app/log/Debugger.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr int64_t kShortSleep = 60;    // seconds that are all made up for, one by one
constexpr int64_t kLongSleep = 86400;  // how far back a missed point is looked for

bool Holds(const TimePoint::Numbers& numbers, int value) {
  return !numbers || std::ranges::find(*numbers, value) != numbers->end();
}

}  // namespace

bool TimePoint::Fits(const WallTime& time) const {
  return Holds(month, time.month) && Holds(day, time.day) && Holds(hour, time.hour) &&
         Holds(minute, time.minute) && Holds(second, time.second);
}

UnixSeconds ServerNow() { return int64_t(std::floor(Service<TimeMgr>().ServerTime())); }

double TimeMgr::ServerTime() const { return Time().DeviceTime() + difference; }

void TimeMgr::SetServerTime(double unixSeconds) {
  Debugger::LogWarning(Format("serverTimeLocalTimeDValue = {0}", difference));
  difference = unixSeconds - Time().DeviceTime();
  checked = int64_t(std::floor(unixSeconds));  // a corrected clock is no time that went by
}

WallTime TimeMgr::ServerWallTime() const { return WallTime::At(ServerNow(), kServerZone); }

Subscription TimeMgr::OnTimePoint(Owner& owner, TimePoint when, std::function<void()> run) {
  if (!check.IsPending()) {
    // `checked` may be old if the check was cancelled earlier. One second back lets the first
    // check look at the present second too.
    checked = ServerNow().value - 1;
    check = Every(
        0, 1, [this] { CheckSeconds(); }, CallClock::Real);
  }
  points.push_back(std::make_shared<Point>(std::move(when)));
  return owner.On(points.back()->due, std::move(run));
}

Subscription TimeMgr::OnHour(Owner& owner, std::function<void()> run) {
  return OnTimePoint(owner, {.minute = {{0}}, .second = {{0}}}, std::move(run));
}

Subscription TimeMgr::OnHalfHour(Owner& owner, std::function<void()> run) {
  return OnTimePoint(owner, {.minute = {{0, 30}}, .second = {{0}}}, std::move(run));
}

void TimeMgr::CheckSeconds() {
  std::erase_if(points, [](const auto& point) { return point->due.IsEmpty(); });
  if (points.empty()) return check.Cancel();
  const int64_t now = ServerNow().value;
  if (now < checked - kShortSleep) checked = now - 1;  // the device's clock was put back
  const int64_t from = checked + 1;
  checked = std::max(now, checked);
  // With `checked` at 1000 and now at 1005, seconds 1001 to 1005 are looked at in order. If the
  // clock went back by a minute or less, the loop stays empty until it has caught up, so no second
  // comes twice.
  if (now - from < kShortSleep) {
    for (int64_t second = from; second <= now; ++second) {
      CheckSecond(WallTime::At(second, kServerZone));
    }
    return;
  }
  // A point leaves this copy once it is raised, so five hours of sleep raise an hourly point once
  // and not five times. The copy also stays whole when a handler adds to `points`.
  std::vector<std::shared_ptr<Point>> missed = points;
  for (int64_t second = std::max(from, now - kLongSleep); second <= now; ++second) {
    const WallTime time = WallTime::At(second, kServerZone);
    std::erase_if(missed, [&](const auto& point) {
      if (!point->when.Fits(time)) return false;
      point->due.Raise();
      return true;
    });
  }
}

void TimeMgr::CheckSecond(const WallTime& time) {
  const size_t count = points.size();  // a call may add more
  for (size_t i = 0; i < count; ++i) {
    // The copied pointer keeps the point alive when a handler makes `points` grow and move.
    if (const auto point = points[i]; point->when.Fits(time)) point->due.Raise();
  }
}

Timer& TimeMgr::BorrowTimer(double interval, int repeatCount) {
  if (freeTimers.empty()) {
    timers.push_back(std::make_unique<Timer>(interval, repeatCount));
    return *timers.back();
  }
  Timer& timer = *freeTimers.front();
  freeTimers.pop_front();
  timer.interval = interval;
  timer.repeatCount = repeatCount;
  return timer;
}

void TimeMgr::ReturnTimer(Timer& timer) {
  if (std::ranges::find(freeTimers, &timer) != freeTimers.end()) return;
  // Listeners go first, since Reset raises onTimerReset and the last borrower would still hear it.
  timer.onTimer.Clear();
  timer.onTimerReset.Clear();
  timer.onTimerComplete.Clear();
  timer.Reset();
  freeTimers.push_back(&timer);
}

}  // namespace game
