#pragma once
#include <span>
#include <vector>

#include "engine/draw/Drawable3D.h"

namespace engine {

/// One edge of a clipping region, standing upright on its panel. What lies behind it is not drawn,
/// and what lies less than `softness` before it fades toward it.
struct ClipPlane {
  Vector3 normal{0};
  float offset = 0, softness = 0;

  float Before(Vector3 point) const { return glm::dot(normal, point) + offset; }
  friend bool operator==(const ClipPlane&, const ClipPlane&) = default;
};

/// How much of a flat shape within these corners is drawn in full.
enum class Shown { None, Part, All };
Shown HowMuchIsShown(std::span<const Vector3, 4> corners, std::span<const ClipPlane> planes);

/// Adds the part of a quad that lies before all planes. The colours are multiplied by alpha.
void AddClipped(std::span<const SceneList::Corner, 4> quad, std::span<const ClipPlane> planes,
                std::vector<SceneList::Corner>& out);

}  // namespace engine
