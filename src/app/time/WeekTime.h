#pragma once
#include <compare>
#include <optional>
#include <string_view>

#include "engine/text/Dates.h"

namespace game {

/// A moment that comes every week, written "day:hour:minute". Monday is day 1, Sunday day 7.
struct WeekTime {
  int day = 1, hour = 0, minute = 0, second = 0;

  /// The minute may be left out. Returns nothing for a text that is no time of a week.
  static std::optional<WeekTime> Parse(std::string_view text);
  static WeekTime Of(const engine::WallTime& time);
  /// The server's time as the device's clock shows it.
  static WeekTime Now();

  WeekTime WholeHour() const { return {day, hour}; }

  friend auto operator<=>(const WeekTime&, const WeekTime&) = default;
  /// Returns the seconds from `b` to `a` within one week; negative if `a` is the earlier.
  friend int operator-(const WeekTime& a, const WeekTime& b) {
    return (a.day - b.day) * 86400 + (a.hour - b.hour) * 3600 + (a.minute - b.minute) * 60 +
           a.second - b.second;
  }
};

/// Reads a column of a table.
bool ReadColumn(std::string_view text, WeekTime& value);

}  // namespace game
