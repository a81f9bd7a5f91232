#pragma once
#include <string>

#include "engine/text/Dates.h"

// When the lanterns of the home scene hang. Days of the calendar are those of the device.
namespace game {

using engine::UnixSeconds;

/// Returns whether an event runs, or has ended less than a day ago.
bool RunsOrJustEnded(UnixSeconds start, UnixSeconds end, UnixSeconds now);

/// Counts the day that has begun, so exactly one day left reads 2.
int DaysLeft(UnixSeconds end, UnixSeconds now);

/// A ranking of the opening week shows on the day before the last of its `days` + 1.
bool IsRankingDay(const std::string& openingDate, int days, UnixSeconds now);

/// Returns whether no more than `days` have passed since the midnight before the registration.
bool IsInFirstDays(UnixSeconds registered, int days, UnixSeconds now);

/// 85 reads "8.5", 80 reads "8".
std::string DiscountText(int tenths);

/// Returns whether this rise of the VIP level earns the offer to sign up.
constexpr bool EarnsSignUp(int vipBefore, int vipNow) { return vipBefore <= 8 && vipNow == 9; }

}  // namespace game
