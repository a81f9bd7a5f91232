#pragma once
#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A moment in whole seconds since 1970-01-01 00:00 UTC.
struct UnixSeconds {
  int64_t value = 0;

  constexpr UnixSeconds() = default;
  constexpr UnixSeconds(std::integral auto seconds) : value(static_cast<int64_t>(seconds)) {}

  friend constexpr auto operator<=>(UnixSeconds, UnixSeconds) = default;
  friend constexpr int64_t operator-(UnixSeconds a, UnixSeconds b) { return a.value - b.value; }
  friend constexpr UnixSeconds operator+(UnixSeconds a, int64_t seconds) {
    return a.value + seconds;
  }
};

/// Date and time as a clock on the wall shows them, without a zone.
struct WallTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  /// What a clock so many seconds east of UTC shows at that moment.
  static WallTime At(UnixSeconds moment, int zoneOffset);
  /// What the device's own clock shows at that moment.
  static WallTime OnDevice(UnixSeconds moment);
  UnixSeconds ToUnix(int zoneOffset) const;
  int DayOfWeek() const;  // 0 = Sunday

  /// Patterns hold yyyy, MM, dd, HH, mm, ss; any other character stands for itself.
  std::string Text(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
  /// Returns nothing if the text does not fit or names no real date.
  static std::optional<WallTime> Parse(std::string_view text,
                                       std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

  friend auto operator<=>(const WallTime&, const WallTime&) = default;
};

}  // namespace engine
