/*
 * Turns the seconds left into the text of a countdown label, and finds the next midnight in the
 * server's zone.
 */
#include "features/shared/events/EventClock.h"

#include "app/text/OutcomeTexts.h"

namespace game {
namespace {

constexpr int kSecondsOfDay = 86400, kSecondsOfHour = 3600;

}  // namespace

std::string TimeLeftTexts::For(int seconds) const {
  const int minutes = seconds % kSecondsOfHour / 60;
  // 90061 seconds read as 1 day and 1:01:01, while exactly 86400 still read as 24 hours.
  if (seconds <= kSecondsOfDay) return Text(hours, seconds / kSecondsOfHour, minutes, seconds % 60);
  return Text(days, seconds / kSecondsOfDay, seconds % kSecondsOfDay / kSecondsOfHour, minutes,
              seconds % 60);
}

UnixSeconds MidnightAfter(UnixSeconds moment) {
  // From 15:00 on the 5th this gives the 6th, whose time is then dropped.
  const WallTime next = WallTime::At(moment + kSecondsOfDay, TimeMgr::kServerZone);
  return WallTime{next.year, next.month, next.day}.ToUnix(TimeMgr::kServerZone);
}

void EventClock::Until(UnixSeconds end, TimeLeftTexts texts) {
  left.Until(end, {.draw = [this, texts](int seconds) { label->SetText(texts.For(seconds)); },
                   .end = [this] { label->SetText(Text(kEventHasEnded)); }});
}

}  // namespace game
