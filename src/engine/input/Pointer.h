#pragma once
#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace engine {

/// The touch (or mouse press) in hand; can be asked inside a handler and after it.
struct Touch {
  int id = 0;
  Vector2 position{0};          // window pixels from the lower left corner
  Vector2 dragged{0};           // since the press, in UI units
  Ref<Object> pressed;
  Vector3 hit{0};               // where it met the tap box, in the world
};

/// What the pointer does to an object, for whoever listens. Order for a click: the one front hook,
/// listening components, the one set handler, added handlers.
class PointerEvents : public Component {
 public:
  static PointerEvents& Of(Object& object) { return object.GetOrAttach<PointerEvents>(); }

  Event<> frontClick;             // hears a click first; does not consume it
  std::function<void()> onClick;  // the one set handler: setting replaces
  Event<> click, doubleClick;
  std::function<void(bool)> onPress;
  Event<bool> press;              // down, up
  Event<bool> hover, selected;
  Event<> dragStarted, dragFinished;
  std::function<void(Vector2)> onDrag;
  Event<Vector2> drag;            // the way since the last one, in UI units
};

/// Implemented by components that act on the pointer by themselves (toggles, scaling buttons).
class PointerListener {
 public:
  virtual ~PointerListener() = default;
  virtual void Clicked() {}
  virtual void Pressed(bool down) {}
  virtual void Hovered(bool over) {}
  virtual void DragStarted() {}
  virtual void Dragged(Vector2 way) {}
  virtual void DragFinished() {}
  virtual bool TakesDrags() const { return false; }
};

/// The area in which an object can be touched. It works however transparent its widget is.
class TapBox : public Component {
 public:
  static void DescribeFields(Fields& fields);
  Vector2 center{0}, size{0};
  bool followsWidget = true;  // the size is that of the object's widget
  Rect LocalRect() const;
};

}  // namespace engine
