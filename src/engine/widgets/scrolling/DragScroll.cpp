/*
 * Hands a finger's press and drags to a scroll view and keeps that view in `pressed` until the
 * release or until it is disabled.
 */
#include "engine/widgets/scrolling/DragScroll.h"

namespace engine {

void DragScroll::DescribeFields(Fields& fields) { fields.Add("view", &DragScroll::view); }

Ref<ScrollView> DragScroll::View() const { return view ? view : GetObject().Nearest<ScrollView>(); }

bool DragScroll::TakesDrags() const { return pressed && pressed->IsPressed(); }

void DragScroll::Pressed(bool down) {
  if (!down) return LetGo();
  pressed = IsEnabled() ? View() : nullptr;
  if (pressed) pressed->Press(true);
}

void DragScroll::DragStarted() {
  if (pressed) pressed->StartDrag();
}

void DragScroll::Dragged(Vector2 way) {
  if (pressed) pressed->Drag(way);
}

void DragScroll::LetGo() {
  // Emptied before the call, so that handlers which lead back here release nothing twice.
  if (const Ref<ScrollView> held = std::exchange(pressed, nullptr)) held->Press(false);
}

}  // namespace engine
