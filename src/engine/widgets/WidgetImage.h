#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Clip.h"
#include "engine/draw/DrawList.h"

namespace engine {

/// What is kept of a widget so that it need not be built again while it stands still.
struct WidgetImage {
  DrawList list;
  Vector2 low{0}, high{0};                 // what the list covers
  std::vector<SceneList::Corner> corners;  // in the world, clipped, colours multiplied by alpha
  int batch = -1;                          // of its panel
  std::shared_ptr<void> behind;            // the blurred picture of what lies behind it

  void Measure();
  void Place(const Matrix& world, float alpha, std::span<const ClipPlane> clip);
};

}  // namespace engine
