#include "engine/draw/Camera.h"
#include "engine/draw/Picture.h"

namespace engine {

std::shared_ptr<const Picture> Camera::DrawIntoPicture(int width, int height) {
  target = std::make_shared<Page>(width, height);
  return Picture::FromPage(target, Vector2(width, height));
}

}  // namespace engine
