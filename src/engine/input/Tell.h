#pragma once
#include "engine/base/Log.h"
#include "engine/input/Pointer.h"

namespace engine {

/// Has each component of an object that listens hear something, in order of attaching.
template <class Listener, class F>
void TellEach(Object& object, F tell) {
  for (const Ref<Component>& one : object.Components()) {
    auto* listener = dynamic_cast<Listener*>(one.Get());
    if (!listener) continue;
    const Component& told = *one;  // still has its name if it destroys itself and fails then
    Guarded([&] { tell(*listener); }, [&] { return told.Describe(); });
  }
}

void TellPress(Object& object, bool down);
void TellClick(Object& object, bool isSecond);
void TellHover(Object& object, bool over);
void TellSelected(Object& object, bool now);
void TellDragStarted(Object& object);
void TellDrag(Object& object, Vector2 way);
void TellDragFinished(Object& object);
bool TakesDrags(const Object& object);

}  // namespace engine
