#pragma once
#include <string>
#include <string_view>

namespace game {

/// Small questions about texts. Times are shown by `ClockText`, `DayText` and `LocalDate`; lists
/// are read by `TextParts`, `SplitText` and `ParseInts`.
class StringTool {
 public:
  static int ConvertTimeToSecond(std::string_view clockText);  // "01:02:05"
  static std::string TransNumberToChinese(int digit);          // "" for anything but 0 to 9
  static bool IsEmail(std::string_view text);
  static bool IsNumAndEnCh(std::string_view text);  // letters and digits, at least one
};

}  // namespace game
