#include "engine/motion/Upright.h"

namespace engine {

bool Upright::FaceViewer(const Object& holder, Object& figure) {
  holder.World();  // read it, or the next move is not told
  const bool mirrored = holder.Forward().x < -0.001f;
  Vector3 scale = figure.Scale();
  scale.x = mirrored ? -std::abs(scale.x) : std::abs(scale.x);
  figure.SetWorldRotation({1, 0, 0, 0});
  figure.SetScale(scale);
  return mirrored;
}

void Upright::Created() {
  figure = Find("Figure");
  Moved();
}

void Upright::Moved() {
  if (figure) FaceViewer(GetObject(), *figure);
}

}  // namespace engine
