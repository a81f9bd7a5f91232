#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Numbers to texts and back. The system's language has no say: the point is always ".".

/// Cuts toward zero. Too large numbers give the nearest integer that there is, no number gives 0.
int ToInt32(double value);
int Floor(double value);
int RoundHalfEven(double value);
int RoundHalfAway(double value);

/// A number as players and tables read it: at most 7 significant digits of a float and 15 of a
/// double, without trailing zeros or an exponent.
std::string NumberText(float value);
std::string NumberText(double value);
std::string NumberText(std::integral auto value) { return std::to_string(value); }

/// The shortest text that reads back as the very same float.
std::string ExactText(float value);

/// Returns the whole text as a decimal number, blanks around it allowed, or nothing if it is
/// anything else.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

inline int ToInt(std::string_view text, int otherwise = 0) {
  return ParseInt(text).value_or(otherwise);
}
inline float ToFloat(std::string_view text, float otherwise = 0) {
  return ParseFloat(text).value_or(otherwise);
}

/// Returns the text without the white space at both ends.
std::string_view Trimmed(std::string_view text);

}  // namespace engine
