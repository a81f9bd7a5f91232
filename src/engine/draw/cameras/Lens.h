#pragma once
#include <SDL_rect.h>

#include "engine/base/Vectors.h"
#include "engine/draw/Clip.h"

namespace engine {

class Camera;

/// How a camera turns points of the world into pixels counted from the upper left corner.
struct Lens {
  explicit Lens(const Camera& camera);
  Lens() = default;

  Matrix view{1};
  Vector2 middle{0};
  float scale = 1;  // pixels a unit, for a perspective at distance 1
  bool perspective = false;
  float nearPlane = 0;
  SDL_Rect area{};

  friend bool operator==(const Lens& a, const Lens& b) {
    return a.view == b.view && a.middle == b.middle && a.scale == b.scale &&
           a.perspective == b.perspective && a.nearPlane == b.nearPlane &&
           SDL_RectEquals(&a.area, &b.area);
  }

  SDL_FPoint ToPixels(Vector3 world) const {
    const Vector3 seen(view * glm::vec4(world, 1));
    const float size = perspective ? scale / seen.z : scale;
    return {middle.x + seen.x * size, middle.y - seen.y * size};
  }
  float Distance(Vector3 world) const {
    return view[0][2] * world.x + view[1][2] * world.y + view[2][2] * world.z + view[3][2];
  }
  ClipPlane NearPlane() const {
    return {{view[0][2], view[1][2], view[2][2]}, view[3][2] - nearPlane, 0};
  }
};

}  // namespace engine
