#pragma once
#include <cstdint>
#include <string>

namespace game {

/// What becomes of large numbers: "12万" as a text of its own, or the quotient and the word for ten
/// thousand behind it.
enum ShortForm { Text201, Suffix199 };

/// What is kept of the quotient's fraction. With any of it and `Suffix199`, a hundred million and
/// more go by that unit: "1.5亿".
enum class ShortDigits { Whole, Decimals, TwoDecimals };

/// Says up to which number all digits are shown, and how a larger one is written.
struct ShortRule {
  int64_t limit = 100000;
  ShortForm form = Text201;
  ShortDigits digits = ShortDigits::Whole;
};

/// For prices, which are never rounded: "72000", "12万", "12.5万".
inline constexpr ShortRule kPriceRule{99999, Text201, ShortDigits::Decimals};

/// A number as there is room for it: in full, or in ten-thousands.
std::string ShortNumber(int64_t number, ShortRule rule = {});

}  // namespace game
