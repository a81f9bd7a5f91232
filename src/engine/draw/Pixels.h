#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/draw/Look.h"

struct SDL_Surface;

namespace engine {

/// A picture in memory: red, green, blue and alpha bytes, the upper row first.
struct Pixels {
  int width = 0, height = 0;
  std::vector<uint32_t> rgba;

  /// Takes over a surface and frees it; none stays none.
  static std::optional<Pixels> Take(SDL_Surface* surface);
  /// The bytes of a PNG or JPEG file. None for anything else, for broken ones, and for those that
  /// would fill the memory.
  static std::optional<Pixels> Decode(std::string_view bytes);
  /// An SVG file, stretched to this size.
  static std::optional<Pixels> Draw(std::string_view svg, int width, int height);
  /// The same, filling both width and height whatever the proportions of the drawing.
  static std::optional<Pixels> DrawStretched(std::string_view svg, int width, int height);

  /// Takes out the colours or cuts to a circle, where a look asks for it.
  void Apply(const Look& look);
};

}  // namespace engine
