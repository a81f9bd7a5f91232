#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vectors.h"

namespace engine {

class Camera;
class Drawable3D;
class Panel;
class Widget;

/// Puts the scene on the screen: the cameras in their order, in each one panels by depth, widgets
/// in batches, and the things of the scene between them. What stands still is not built again.
class Drawing {
 public:
  Drawing();
  ~Drawing();
  Drawing(const Drawing&) = delete;

  /// What the screen shows now, as PNG. Empty when the machine cannot draw.
  std::string Picture();

  /// The cameras that are on, in their order of drawing.
  std::vector<Ref<Camera>> Cameras() const;

  /// Whether `a` is drawn over `b` where a camera shows both.
  bool IsOver(const Widget& a, const Widget& b);

  /// Brings the order, the batches and their queues up to date without drawing.
  void Prepare();

 private:
  friend class Camera;
  friend class Drawable3D;
  friend class Panel;
  friend class Widget;
  struct State;
  std::unique_ptr<State> state;
};

}  // namespace engine
