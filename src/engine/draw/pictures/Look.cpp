/*
 * Finds the look for a shader name by comparing the whole name, capitals included, with a fixed
 * table.
 */
#include "engine/draw/pictures/Look.h"

#include <array>
#include <utility>

namespace engine {

std::optional<Look> Look::ByShaderName(std::string_view name) {
  static constexpr std::pair<std::string_view, Kind> all[] = {
      {"Unlit/Transparent Colored", Plain},
      {"Unlit/Transparent Colored Gray", Grey},
      {"Unlit/Transparent Colored Gray (SoftClip)", Grey},
      {"Unlit/Transparent Colored Circular", Round},
      {"Unlit/Transparent Colored Circular Gray", RoundGrey},
      {"Custom/WaterBlur", Blur},
      {"Custom/Transparent", Fade},
  };
  for (const auto& [known, kind] : all) {
    // Sets the kind alone; diameter, gap and alpha keep their defaults until the caller changes
    // them.
    if (known == name) return Look{.kind = kind};
  }
  return {};
}

}  // namespace engine
