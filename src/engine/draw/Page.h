#pragma once
#include <SDL_rect.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Vectors.h"

namespace engine {

/// A sheet of pixels that becomes one texture. Small pictures and letters share large ones, so that
/// a whole screen is drawn in few calls; a large picture has one of its own.
struct Page {
  Page(int width, int height) : width(width), height(height) {}

  const int width, height;
  /// Red, green, blue and alpha bytes (`SDL_PIXELFORMAT_RGBA32`), the colours not multiplied by
  /// alpha; the upper row first. Empty when the renderer itself paints the texture.
  std::vector<uint32_t> pixels;
  /// What the renderer has not taken over yet; it empties this. Grows while widgets are built.
  SDL_Rect changed{};
  /// All that has ever been written, which is what a new texture needs.
  SDL_Rect used{};
  /// A place in the middle of plain white, for lines and surfaces among letters and pictures.
  Vector2 white{0.5f};
  /// The renderer's own. It takes its textures back when it ends, since pages may outlive it.
  std::shared_ptr<void> texture;
};

/// Where a picture lies on its page.
struct PagePlace {
  std::shared_ptr<Page> page;
  Rect uv{0, 0, 1, 1};  // 0 to 1 over the page, counted from its lower left corner
};

}  // namespace engine
