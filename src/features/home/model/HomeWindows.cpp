/*
 * Answers questions about time windows from the moments that the callers pass in, and writes
 * discounts as text. The ranking day is reckoned in the server's zone, the first days after
 * registration on the device's clock.
 */
#include "features/home/model/HomeWindows.h"

#include "app/time/ClockText.h"
#include "app/time/TimeMgr.h"
#include "engine/text/Format.h"

namespace game {
namespace {

constexpr int64_t kSecondsADay = 86400;

int64_t OnDeviceClock(UnixSeconds moment) {
  return DateTimeToUnixTimestamp(WallTime::OnDevice(moment));
}

}  // namespace

bool RunsOrJustEnded(UnixSeconds start, UnixSeconds end, UnixSeconds now) {
  return now >= start && now - end < kSecondsADay;
}

int DaysLeft(UnixSeconds end, UnixSeconds now) { return int((end - now) / kSecondsADay) + 1; }

bool IsRankingDay(const std::string& openingDate, int days, UnixSeconds now) {
  auto opening = WallTime::Parse(openingDate, "yyyy-MM-dd");
  if (!opening) opening = WallTime::Parse(openingDate);
  if (!opening) return false;
  // Counts down to the last second of day `days` + 1. With 6 days and an opening at midnight that
  // is the end of the seventh day, and one to two days are left during the sixth.
  const int64_t left =
      opening->ToUnix(TimeMgr::kServerZone) + (int64_t(days) + 1) * kSecondsADay - 1 - now;
  return left >= kSecondsADay && left <= 2 * kSecondsADay;
}

bool IsInFirstDays(UnixSeconds registered, int days, UnixSeconds now) {
  const int64_t firstMidnight = OnDeviceClock(registered) / kSecondsADay * kSecondsADay;
  return OnDeviceClock(now) <= firstMidnight + days * kSecondsADay;
}

std::string DiscountText(int tenths) {
  if (tenths % 10 == 0) return std::to_string(tenths / 10);
  return Format("{0}.{1}", tenths / 10, std::abs(tenths % 10));
}

}  // namespace game
