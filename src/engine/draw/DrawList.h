#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Page.h"

namespace engine {

/// The quads of one widget, in its object's space: four corners each (lower left, upper left, upper
/// right, lower right), all from one page.
struct DrawList {
  struct Corner {
    Vector2 at;
    Vector2 uv;          // 0 to 1 over the page, v upwards
    uint8_t r, g, b, a;  // with the widget's own alpha, without that of the tree above it
  };
  std::vector<Corner> corners;
  static Corner MakeCorner(Vector2 at, Vector2 uv, const Color& color);

  /// Two lists with one page can be drawn in one call. Null if there is nothing to draw.
  std::shared_ptr<Page> page;
  /// The atlas, font or picture that the quads are from: neighbours with the same one form a batch
  /// with a queue number. It is compared, never read.
  const void* source = nullptr;
  /// Letters: moved by less than a pixel, all together, to lie on whole ones.
  bool onWholePixels = false;
  /// Shows a blur of what lies behind, in the corners' colours. (All other looks are in the pixels
  /// and colours already.)
  bool blursBehind = false;

  /// Ready for being filled anew, with the memory that it has.
  void Clear() {
    corners.clear();
    page.reset();
    source = nullptr;
    onWholePixels = blursBehind = false;
  }
};

}  // namespace engine
