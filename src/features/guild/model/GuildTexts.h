#pragma once

#include <optional>
#include <string>

#include "app/text/TextId.h"
#include "net/Messages.h"

namespace game {

inline constexpr TextId kGuildTitle{251};
inline constexpr TextId kLogDatePattern{3113}, kMomentsAgo{3100};

/// Returns how long ago a date and time was on the device's clock, in its largest unit. Returns
/// nothing for a text that is no date.
std::optional<std::string> GuildAge(const std::string& time);
/// Returns the whole days since then, or nothing for a text that is no date.
std::optional<int> DaysSince(const std::string& time);

/// Returns what an entry of the guild's log says; an empty text for an unknown kind.
std::string LogText(const Unionlog& entry);

/// Returns how long it took until a red gift was empty.
std::string GrabTimeText(int seconds);

}  // namespace game
