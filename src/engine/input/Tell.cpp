/*
 * Passes what the pointer does to one object on to whoever listens there. A Tell function looks up
 * the object's PointerEvents first, then goes through its listening components, then runs the
 * single handler if that kind has one, and at last raises the event for subscribers. The lookup
 * comes first because a listener may destroy the object on the way.
 */
#include "engine/input/Tell.h"

namespace engine {
namespace {

/// The object's events. They stand until the end of the frame, even when a handler destroys the
/// object: the handlers of others are still told then.
const PointerEvents* EventsOf(const Object& object) { return object.Get<PointerEvents>().Get(); }

/// The handler may replace itself while it runs.
template <class... Args>
void Run(const PointerEvents& events, std::function<void(Args...)> handler,
         std::type_identity_t<Args>... args) {
  // The handler comes by value, so this copy keeps its captures alive when the original is
  // replaced. It is skipped once an earlier listener or handler has ended the events.
  if (!handler || !events.IsAlive()) return;
  Guarded([&] { handler(args...); }, [&] { return events.Describe(); });
}

}  // namespace

void TellClick(Object& object, bool isSecond) {
  const PointerEvents* events = EventsOf(object);
  // The one handler that goes before the components; the others come after them.
  if (events) Run(*events, events->frontClick);
  TellEach<PointerListener>(object, [](PointerListener& one) { one.Clicked(); });
  if (!events) return;
  Run(*events, events->onClick);
  events->click.Raise();
  // A second click raises both events, `click` first.
  if (isSecond) events->doubleClick.Raise();
}

void TellPress(Object& object, bool down) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [&](PointerListener& one) { one.Pressed(down); });
  if (!events) return;
  Run(*events, events->onPress, down);
  events->press.Raise(down);
}

void TellHover(Object& object, bool over) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [&](PointerListener& one) { one.Hovered(over); });
  // Hovering has no single handler, so only subscribers follow the components.
  if (events) events->hover.Raise(over);
}

void TellSelected(Object& object, bool now) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [&](PointerListener& one) { one.Selected(now); });
  if (events) events->selected.Raise(now);
}

void TellDragStarted(Object& object) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [](PointerListener& one) { one.DragStarted(); });
  if (events) events->dragStarted.Raise();
}

void TellDrag(Object& object, Vector2 way) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [&](PointerListener& one) { one.Dragged(way); });
  if (!events) return;
  Run(*events, events->onDrag, way);
  events->drag.Raise(way);
}

void TellDragFinished(Object& object) {
  const PointerEvents* events = EventsOf(object);
  TellEach<PointerListener>(object, [](PointerListener& one) { one.DragFinished(); });
  if (events) events->dragFinished.Raise();
}

bool TakesDrags(const Object& object) {
  const PointerEvents* events = EventsOf(object);
  if (events && events->TakesDrags()) return true;
  // One component that takes drags is enough; with neither events nor such a component the answer
  // is false.
  return std::ranges::any_of(object.Components(), [](const Ref<Component>& one) {
    const auto* listener = dynamic_cast<const PointerListener*>(one.Get());
    return listener && listener->TakesDrags();
  });
}

}  // namespace engine
