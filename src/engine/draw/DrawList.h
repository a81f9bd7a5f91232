#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/draw/Look.h"

namespace engine {

class Picture;

/// The quads of one widget, in its object's space: four corners each, one picture and look.
struct DrawList {
  struct Corner {
    Vector2 at;
    Vector2 uv;       // 0 to 1 over the picture, v upwards
    uint8_t r, g, b, a;
  };
  std::shared_ptr<const Picture> picture;
  Look look;
  std::vector<Corner> corners;
};

}  // namespace engine
