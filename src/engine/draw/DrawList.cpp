#include "engine/draw/DrawList.h"

namespace engine {

DrawList::Corner DrawList::MakeCorner(Vector2 at, Vector2 uv, const Color& color) {
  const auto byte = [](float part) {
    return uint8_t(std::nearbyint(std::clamp(part, 0.0f, 1.0f) * 255));
  };
  return {at, uv, byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

}  // namespace engine
