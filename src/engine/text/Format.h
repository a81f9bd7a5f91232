#pragma once
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/text/Dates.h"

namespace engine {

/// Anything that can stand in a formatted text.
class FormatArgument {
 public:
  FormatArgument(std::string_view text) : value(text) {}
  FormatArgument(const std::string& text) : value(std::string_view(text)) {}
  FormatArgument(const char* text) : value(std::string_view(text ? text : "")) {}
  FormatArgument(float number) : value(number) {}
  FormatArgument(double number) : value(number) {}
  FormatArgument(std::integral auto number) : value(static_cast<int64_t>(number)) {}
  template <class E>
    requires std::is_enum_v<E>
  FormatArgument(E choice) : value(static_cast<int64_t>(choice)) {}
  FormatArgument(const WallTime& time) : value(time) {}

  std::string Text(std::string_view form = {}) const;

 private:
  std::variant<int64_t, float, double, std::string_view, WallTime> value;
};

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

/// Fills "{0}", "{1}"... with the arguments. A pattern may come from a table, so it never fails: a
/// missing argument is empty, "{{" is a brace, and what is no placeholder stays as it is. Forms:
/// "{0:0.00}" rounds to two decimals, "{0:0,0}" groups thousands, "{0:00}" fills up with zeros,
/// "{0:yyyy-MM-dd}" shows a date.
template <class... Args>
std::string Format(std::string_view pattern, const Args&... arguments) {
  if constexpr (sizeof...(Args) == 0) {
    return FormatAll(pattern, {});
  } else {
    const FormatArgument all[] = {FormatArgument(arguments)...};
    return FormatAll(pattern, all);
  }
}

}  // namespace engine
