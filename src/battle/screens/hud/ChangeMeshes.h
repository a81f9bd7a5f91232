#pragma once
#include "engine/motion/Shape.h"

namespace game {

using namespace engine;

/// Cuts the shape on its object off flat at a height along its z, as a gauge that fills.
class ChangeMeshes final : public Component {
 public:
  /// Takes a height from 0 to 1, for a shape that reaches from -0.5 to 0.5.
  void SetComboMeshHeight(float scale) {
    std::vector<Vector3> points = backUpVertices;
    for (Vector3& point : points) point.z = std::min(point.z, scale - 0.5f);
    if (const Ref<Shape> shape = Get<Shape>()) shape->SetPoints(std::move(points));
  }

 private:
  void Created() override {
    if (const Ref<Shape> shape = Get<Shape>()) backUpVertices = shape->Points();
  }
  std::vector<Vector3> backUpVertices;
};

}  // namespace game
