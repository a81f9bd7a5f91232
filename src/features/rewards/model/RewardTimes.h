#pragma once
// When rewards can be had. Days and hours are those of the device's clock, but the days of a zone
// since its opening turn at the server's midnight.
#include "app/Toolkit.h"

namespace game {

inline constexpr int kRewardDay = 86400;  // seconds

/// Returns the number of the day on which a moment lies.
int64_t DeviceDayOf(UnixSeconds moment);

/// Returns the moment so many days after the zone's opening, or nothing if the date cannot be read.
std::optional<UnixSeconds> AfterOpening(const std::string& openingDate, int days);

/// Returns whether `now` lies in the first `days` of the zone. `extraSeconds` prolongs them.
bool IsInOpeningDays(const std::string& openingDate, int days, UnixSeconds now,
                     int extraSeconds = 0);

/// Returns the reward of the daily action's open window; nothing if no window is open or it has
/// been claimed. `windows` is "first hour:end hour:kind:id:count|...".
std::optional<ItemData> OpenDayAction(std::string_view windows, UnixSeconds lastClaim,
                                      UnixSeconds now);
/// The same for the player, now.
std::optional<ItemData> OpenDayAction();

/// Returns the days that a privilege card still runs, counting one that has begun; 0 once it ended.
int PrivilegeDaysLeft(UnixSeconds expiry, UnixSeconds now);

/// How long a level can still be reached for its award.
struct TimeToLevel {
  enum Unit { Missed, Hours, Days };
  Unit unit = Missed;
  int count = 0;  // rounded up

  static TimeToLevel Of(int needHours, int64_t secondsSinceRegistration);
  friend bool operator==(const TimeToLevel&, const TimeToLevel&) = default;
};

}  // namespace game
