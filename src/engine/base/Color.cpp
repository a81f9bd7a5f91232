#include "engine/base/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstdio>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  uint32_t value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  if (text.size() == 6) value = value << 8 | 0xff;
  const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
  return Color{part(24), part(16), part(8), part(0)};
}

std::string Color::ToText() const {
  const auto byte = [](float part) {
    return static_cast<int>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
  };
  char text[16];
  std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byte(r), byte(g), byte(b), byte(a));
  return text;
}

}  // namespace engine
