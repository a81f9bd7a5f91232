#pragma once
#include <functional>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace engine {

struct Ray;

/// The touch (or mouse press) in hand; can be asked inside a handler and after it.
struct Touch {
  int id = 0;           // 0 = the mouse
  Vector2 position{0};  // window pixels from the lower left corner
  Vector2 dragged{0};   // since the press, in UI units
  Ref<Object> pressed;
  Vector3 hit{0};  // where it met the tap box, in the world
};

/// What the pointer does to an object, for whoever listens. Order for each event: the one front
/// hook (clicks only), listening components, the one set handler, added handlers.
class PointerEvents : public Component {
 public:
  static PointerEvents& Of(Object& object) { return object.GetOrAttach<PointerEvents>(); }

  std::function<void()> frontClick;  // hears a click first and does not consume it
  std::function<void()> onClick;     // the one set handler: setting replaces
  Event<> click, doubleClick;        // both clicks of a double one count as clicks, too
  std::function<void(bool)> onPress;
  Event<bool> press;  // down, up
  Event<bool> hover, selected;
  Event<> dragStarted, dragFinished;
  std::function<void(Vector2)> onDrag;
  Event<Vector2> drag;  // the way since the last one, in UI units

  /// Returns whether anybody here waits for drags. A press that becomes one gives no click.
  bool TakesDrags() const;
};

/// Implemented by components that act on the pointer by themselves (toggles, scaling buttons). They
/// are told while switched off, too.
class PointerListener {
 public:
  virtual ~PointerListener() = default;
  virtual void Clicked() {}
  virtual void Pressed(bool down) {}
  virtual void Hovered(bool over) {}
  virtual void Selected(bool now) {}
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
  bool followsWidget = true;  // the area is that of the object's widget, if it has one
  void SetArea(Vector2 size, Vector2 center = {0, 0});  // one of its own from now on
  Rect LocalRect() const;

  /// Returns where a line into the scene meets it, in the world.
  std::optional<Vector3> MeetsRay(const Ray& ray) const;

  /// How press effects have changed the object just now; the touchable area stays where it was.
  Vector2 effectScale{1};
  Vector2 effectOffset{0};

 protected:
  void Enabled() override;
  void Disabled() override;
};

}  // namespace engine
