/*
 * Makes moments of the week from a table's text or from a calendar time, in one form that can be
 * compared and subtracted.
 */
#include "app/time/WeekTime.h"

#include "app/text/TextParts.h"
#include "app/time/TimeMgr.h"

namespace game {

std::optional<WeekTime> WeekTime::Parse(std::string_view text) {
  const TextParts parts(text, ':');
  // The third part is tested only if it is there.
  if (!parts.IsInt(0) || !parts.IsInt(1) || (parts.Count() > 2 && !parts.IsInt(2))) return {};
  const WeekTime time{parts.Int(0), parts.Int(1), parts.Int(2)};
  const bool fits = time.day >= 1 && time.day <= 7 && time.hour >= 0 && time.hour < 24 &&
                    time.minute >= 0 && time.minute < 60;
  return fits ? std::optional(time) : std::nullopt;
}

WeekTime WeekTime::Of(const engine::WallTime& time) {
  // Sunday comes as 0 and becomes 7, so that it sorts after Saturday.
  const int day = time.DayOfWeek();
  return {day == 0 ? 7 : day, time.hour, time.minute, time.second};
}

WeekTime WeekTime::Now() { return Of(engine::WallTime::OnDevice(ServerNow())); }

bool ReadColumn(std::string_view text, WeekTime& value) {
  const auto time = WeekTime::Parse(text);
  // After a text that can't be read, `value` keeps what it held.
  if (time) value = *time;
  return time.has_value();
}

}  // namespace game
