#pragma once
#include <compare>
#include <optional>
#include <string_view>

namespace engine {

/// How a picture is drawn: as it is, without colour, cut to a circle, blurred or faded.
struct Look {
  enum Kind { Plain, Grey, Round, RoundGrey, Blur, Fade };
  Kind kind = Plain;
  float diameter = 1, gap = 0;  // of the circle, as fractions of the picture
  float alpha = 1;              // of Fade
  float Opacity() const { return kind == Fade ? alpha : 1; }

  auto operator<=>(const Look&) const = default;

  /// Returns the look behind a shader's name as tables and skins write it, or nothing for an
  /// unknown name.
  static std::optional<Look> ByShaderName(std::string_view name);
};

}  // namespace engine
