#pragma once
#include "engine/input/Pointer.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace engine {

/// Lets a scroll view be dragged by an item in it (or by anything else). It can be switched off.
class DragScroll : public Component, public PointerListener {
 public:
  static void DescribeFields(Fields& fields);

  Ref<ScrollView> view;          // empty = the nearest one above
  Ref<ScrollView> View() const;  // the one that it moves

  bool TakesDrags() const override;
  void Pressed(bool down) override;
  void DragStarted() override;
  void Dragged(Vector2 way) override;

 protected:
  void Disabled() override { LetGo(); }  // hidden under the finger, it hears of no release

 private:
  void LetGo();
  Ref<ScrollView> pressed;
};

}  // namespace engine
