/*
 * Undoes its object's turn on the child figure whenever the object moves, and shows the facing by
 * the sign of the figure's x scale instead.
 */
#include "engine/motion/Upright.h"

#include "engine/objects/Fields.h"

namespace engine {

void Upright::DescribeFields(Fields& fields) { fields.Add("legible", &Upright::legible); }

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
  if (!figure) return;
  FaceViewer(GetObject(), *figure);
  // FaceViewer has just set the sign anew, so this flips at most once; the world matrix also
  // counts mirrored parents.
  if (legible && figure->World()[0].x < 0) figure->SetScale(figure->Scale() * Vector3(-1, 1, 1));
}

}  // namespace engine
