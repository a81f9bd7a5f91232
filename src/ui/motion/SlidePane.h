#pragma once
#include "engine/motion/Tween.h"
#include "ui/Part.h"

namespace game {

/// A pane at the side of a screen that slides in and out again. It is hidden while it is out.
///
///     SlidePane bag{this, "PanelBag", {.hidden = {-1236, -38, 0}, .shown = {-527, -38, 0}}};
class SlidePane final {
 public:
  struct Way {
    Vector3 hidden{0}, shown{0};
    float in = 0.3f, out = 0.3f;  // seconds
  };
  SlidePane(PartOwner* owner, std::string path, Way way) : pane(owner, std::move(path)), way(way) {}

  void Open() { Slide(true, way.in); }
  void Close() { Slide(false, way.out); }
  void Set(bool open);  // at once
  bool IsOpen() const { return isOpen; }

  Event<bool> arrived;  // true when it is in

 private:
  void Slide(bool in, float seconds);
  Part<Object> pane;
  const Way way;
  bool isOpen = false;
};

}  // namespace game
