#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/Look.h"

struct SDL_Surface;

namespace engine {

/// A picture in memory: red, green, blue and alpha bytes, the upper row first.
struct Pixels {
  /// Leaves new pixels unset, so that memory is first touched by the threads that draw into it.
  template <class T>
  struct Unset : std::allocator<T> {
    void construct(T*) {}
  };

  int width = 0, height = 0;
  std::vector<uint32_t, Unset<uint32_t>> rgba;

  static constexpr int kLargestSide = 4096;  // what any graphics card takes

  /// Room for pixels, which are not set.
  static Pixels Room(int width, int height);
  static Pixels Filled(int width, int height, uint32_t rgba);
  /// Takes over a surface and frees it. Returns nothing for null.
  static std::optional<Pixels> Take(SDL_Surface* surface);
  /// Decodes a PNG or JPEG file. Returns nothing for anything else, for a broken file, and for one
  /// that would fill the memory.
  static std::optional<Pixels> Decode(std::string_view bytes);
  /// An SVG file, as large as fits into this size.
  static std::optional<Pixels> Draw(std::string_view svg, int width, int height);

  /// Takes out the colours or cuts to a circle, where a look asks for it.
  void Apply(const Look& look);
  void MultiplyByAlpha();
};

}  // namespace engine
