#pragma once

// Moments are Unix seconds. Days turn at the servers' midnight.
namespace game::world {

inline constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour, kWeek = 7 * kDay;
inline constexpr int kServerZone = 8 * kHour;  // east of UTC
inline constexpr int kMostNights = 30;         // that are paid after an absence

// The notes that say how far a role's clock is ahead of the world's: what gift codes have skipped,
// and the days that he keeps although the device's clock is behind them.
inline constexpr const char *kSecondsAhead = "world/secondsSkipped", *kDaysKept = "world/daysKept";

/// Returns the number of the day on which a moment lies.
constexpr int DayOf(int moment) { return (moment + kServerZone) / kDay; }
constexpr int StartOfDay(int day) { return day * kDay - kServerZone; }

enum Weekday { Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };

/// Returns the seconds since Monday 0:00 on a clock that is `zone` seconds east of UTC.
constexpr int TimeOfWeek(int moment, int zone) {
  return (moment + zone + Thursday * kDay) % kWeek;  // Unix time began on a Thursday
}

/// Returns the seconds until such a clock next shows a time of the week; 0 if it does now.
constexpr int SecondsUntil(Weekday day, int timeOfDay, int moment, int zone) {
  return (day * kDay + timeOfDay - TimeOfWeek(moment, zone) + kWeek) % kWeek;
}

}  // namespace game::world
