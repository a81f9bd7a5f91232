#pragma once
#include <cstdint>
#include <string>

#include "app/time/TimeMgr.h"

namespace game {

/// A length of time as "01:02:05"; the hours are not capped.
std::string ClockText(int64_t seconds);

/// A length of time with its units, and with days from one day on: "1天01时01分01秒".
std::string DayText(int64_t seconds);

/// Returns the seconds from 1970 to a date on the same wall clock, whatever its zone.
inline int64_t DateTimeToUnixTimestamp(const WallTime& time) { return time.ToUnix(0).value; }

/// Returns what the device's clock shows at a moment.
std::string LocalDate(UnixSeconds moment, std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

}  // namespace game
