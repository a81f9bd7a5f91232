#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Pixels.h"

namespace engine {

/// A sheet of pixels that becomes one texture. Small pictures and letters share large ones, so that
/// a whole screen is drawn in few calls; a large picture has one of its own.
struct Page {
  Page(int width, int height) : width(width), height(height) {}

  const int width, height;
  struct Patch {
    int x = 0, y = 0;  // of its upper left corner, counted from that of the page
    Pixels pixels;     // the colours not multiplied by alpha
  };
  /// What the renderer has not taken over yet. It empties this, and then only the texture has them.
  std::vector<Patch> patches;
  bool isTarget = false;  // the renderer itself paints the texture
  /// The pages that have not been made or shown for the longest time are the first to go.
  int64_t lastUse = 0;
  void CountAsUsed() {
    static int64_t uses = 0;
    lastUse = ++uses;
  }
  /// A place in the middle of plain white, for lines and surfaces among letters and pictures.
  Vector2 white{0.5f};
  /// The renderer's own. It takes its textures back when it ends, since pages may outlive it.
  std::shared_ptr<void> texture;
};

/// The place of a picture on its page.
struct PagePlace {
  std::shared_ptr<Page> page;
  Rect uv{0, 0, 1, 1};  // 0 to 1 over the page, counted from its lower left corner
};

}  // namespace engine
