/*
 * Converts numbers to plain decimal text and back, and doubles to integers by several roundings.
 * Writing goes through to_chars in scientific form, which WrittenOut spreads into ordinary digits;
 * reading goes through Read, which trims, parses and insists that the whole text was used.
 * WrittenOut itself reads its exponent with the parser below.
 */
#include "engine/text/Numbers.h"

#include <charconv>

namespace engine {
namespace {

// Digits and exponent as the shortest scientific form gives them, written out in full.
std::string WrittenOut(std::string_view scientific) {
  // Needs an "e" in the text, which Written ensures by answering NaN and the infinities itself.
  const bool negative = scientific.starts_with('-');
  if (negative) scientific.remove_prefix(1);
  const size_t e = scientific.find('e');
  std::string digits;
  for (const char c : scientific.substr(0, e)) {
    if (c != '.') digits += c;
  }
  while (digits.size() > 1 && digits.back() == '0') digits.pop_back();
  // Returns before the sign is put back, so that negative zero is "0" too.
  if (digits == "0") return digits;

  // "1.2345e+02" has the digits 12345 and point 3, giving 123.45. "1.5e-03" has point -2, giving
  // "0.", two zeros and 15; "1.5e+03" has point 4 and is filled up to 1500.
  const int point = 1 + ToInt(scientific.substr(e + 1));  // digits before the point
  const int count = static_cast<int>(digits.size());
  if (point <= 0) {
    digits.insert(0, "0." + std::string(size_t(-point), '0'));
  } else if (point >= count) {
    digits.append(size_t(point - count), '0');
  } else {
    digits.insert(size_t(point), ".");
  }
  return negative ? "-" + digits : digits;
}

template <class T>
std::string Written(T value, int significant) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
  char buffer[64];
  // The precision counts digits after the point, and one stands before it, hence one less.
  const auto end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific,
                                 significant - 1);
  return WrittenOut({buffer, end.ptr});
}

template <class T>
std::optional<T> Read(std::string_view text) {
  text = Trimmed(text);
  // from_chars knows no plus sign, so it is taken off here. "+-5" keeps its plus and is thus
  // refused.
  if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
  T value{};
  const char* end = text.data() + text.size();
  const auto read = std::from_chars(text.data(), end, value);
  if (read.ptr != end || text.empty()) return {};
  if constexpr (std::is_same_v<T,
                               float>) {  // too small for a float is nothing, too large no number
    // The second reading as a double tells the two cases apart: "1e-50" gives 0, "1e50" gives
    // nothing.
    if (read.ec == std::errc::result_out_of_range) {
      const auto wide = Read<double>(text);
      return wide && std::abs(*wide) < 1 ? std::optional(0.0f) : std::nullopt;
    }
  }
  if constexpr (std::is_floating_point_v<T>) {
    // from_chars also accepts words such as "inf" and "nan", which are no numbers here.
    if (!std::isfinite(value)) return {};
  }
  if (read.ec != std::errc()) return {};
  return value;
}

}  // namespace

int ToInt32(double value) {
  if (std::isnan(value)) return 0;
  constexpr double kLow = std::numeric_limits<int>::min(), kHigh = std::numeric_limits<int>::max();
  // Clamps before the cast, since casting a double outside the range of int is undefined. 3e9
  // becomes 2147483647.
  return static_cast<int>(std::clamp(value, kLow, kHigh));
}

// Differs from a bare ToInt32 below zero: -1.5 gives -2 here and -1 there.
int Floor(double value) { return ToInt32(std::floor(value)); }
int RoundHalfAway(double value) { return ToInt32(std::round(value)); }

// The processor's own rounding, which nobody here ever switches.
int RoundHalfEven(double value) { return ToInt32(std::nearbyint(value)); }

std::string NumberText(float value) { return Written(value, 7); }
std::string NumberText(double value) { return Written(value, 15); }

std::string ExactText(float value) {
  char buffer[64];
  const auto end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed);
  return {buffer, end.ptr};
}

std::optional<int> ParseInt(std::string_view text) {
  // Tables hold a great many numbers, and nearly all are a few plain digits.
  constexpr size_t kSurelyFits = 9;
  int value = 0;
  for (const char letter : text) {
    // Nine digits reach 999999999 at most, so the sum cannot overflow. A sign, a blank or a longer
    // text sends the whole text to Read, which checks the range.
    if (letter < '0' || letter > '9' || text.size() > kSurelyFits) return Read<int>(text);
    value = value * 10 + (letter - '0');
  }
  return text.empty() ? std::nullopt : std::optional(value);
}
std::optional<int64_t> ParseLong(std::string_view text) { return Read<int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return Read<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Read<double>(text); }

std::string_view Trimmed(std::string_view text) {
  // 9 to 13 are tab, line feed, vertical tab, form feed and carriage return.
  const auto isBlank = [](char letter) { return letter == ' ' || (letter >= 9 && letter <= 13); };
  while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
  while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
  return text;
}

}  // namespace engine
