#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A colour with alpha. Parts outside 0 to 1 are kept as they are and cut only when drawn.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  friend bool operator==(const Color&, const Color&) = default;
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend Color operator*(const Color& x, const Color& y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
  }

  /// Reads "#rrggbb", "#rrggbbaa" or the same without "#".
  static std::optional<Color> Parse(std::string_view text);
  std::string ToText() const;
};

}  // namespace engine
