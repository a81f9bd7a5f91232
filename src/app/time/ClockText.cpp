/*
 * Turns lengths of time and moments into text for the player. Both length functions take a
 * negative length as 0.
 */
#include "app/time/ClockText.h"

#include "app/text/Localization.h"
#include "app/text/UnitTexts.h"

namespace game {
namespace {

constexpr TextId kHours{47};
constexpr TextId kSeconds{48};

}  // namespace

std::string ClockText(int64_t seconds) {
  seconds = std::max<int64_t>(seconds, 0);
  return Format("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string DayText(int64_t seconds) {
  seconds = std::max<int64_t>(seconds, 0);
  std::string text;
  // 90061 seconds give 1 day and a rest of 3661, shown as 01, 01 and 01. Below 86400 the day part
  // is left out.
  if (seconds >= 86400) text = std::to_string(seconds / 86400) + Text(kDays);
  return text + Format("{0:00}{1}{2:00}{3}{4:00}{5}", seconds % 86400 / 3600, Text(kHours),
                       seconds % 3600 / 60, Text(kShortMinutes), seconds % 60, Text(kSeconds));
}

std::string LocalDate(UnixSeconds moment, std::string_view pattern) {
  return WallTime::OnDevice(moment).Text(pattern);
}

}  // namespace game
