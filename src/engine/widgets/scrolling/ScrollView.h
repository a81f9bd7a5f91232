#pragma once
#include "engine/base/Event.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scrolling/Glide.h"

namespace engine {

class ScrollBar;
class ScrollView;

enum class ScrollWay { Horizontal, Vertical, Both };
template <>
struct EnumNames<ScrollWay> {
  static constexpr std::string_view names[] = {"Horizontal", "Vertical", "Both"};
};

/// Brings an item to the middle of a scroll view. The view asks the one that it has on every frame
/// in which it coasts, in place of springing back by itself.
class Centring : public Component {
 public:
  virtual void Coasting(ScrollView& view) = 0;
};

/// Moves the content of a panel under the finger. Let go, it coasts on, and springs back from
/// beyond its ends. The panel's object moves, and its clipping region the opposite way.
class ScrollView : public Component, private Glide {
 public:
  static void DescribeFields(Fields& fields);

  ScrollWay way = ScrollWay::Vertical;
  bool MovesHorizontally() const { return way != ScrollWay::Vertical; }
  bool MovesVertically() const { return way != ScrollWay::Horizontal; }

  bool disableDragIfFits = false;       // no drag when all of the content can be seen
  Pivot contentPivot = Pivot::TopLeft;  // where the content lies at its start
  Vector2 restriction{0};               // shrinks the content that is kept in view, at both ends
  Ref<Centring> centring;

  Ref<ScrollBar> HorizontalBar() const { return horizontalBar; }
  Ref<ScrollBar> VerticalBar() const { return verticalBar; }
  void SetHorizontalBar(Ref<ScrollBar> bar);
  void SetVerticalBar(Ref<ScrollBar> bar);
  /// A vertical view without a bar shows this skin at its right edge while its content overflows.
  std::string barSkin;

  // --- Place

  /// What the content covers, in the panel object's space.
  const Bounds& Content() const;
  /// Takes up new content: its bounds and the scroll bars follow.
  void Remeasure();
  /// Scrolls back to the start.
  void ResetPosition();
  /// Returns how far it is scrolled, from 0 (left, top) to 1 (right, bottom). It is exactly 0 at
  /// the start and when all fits, exactly 1 at the end.
  Vector2 Fraction() const;
  void ScrollTo(Vector2 fraction);
  /// Moves the content, in the space of the panel's parent.
  void MoveBy(Vector2 distance);
  /// Returns how far the content has to move to lie within its bounds again.
  Vector2 WayBack() const;

  // --- Momentum

  float momentumAmount = 35;
  Vector2 Momentum() const { return momentum; }
  void SetMomentum(Vector2 value);
  /// How far a momentum carries in a time (one second at most), which takes its part of it.
  static Vector2 Coast(Vector2& momentum, double seconds);

  Event<> dragStarted, dragFinished;
  Event<> moved;    // after each move, by whatever moved it
  Event<> stopped;  // at rest again after a press, a drag or a push

  // --- What a finger does with the content; `DragScroll` hands it over

  bool TakesDrags() const;
  void Press(bool down);
  void StartDrag();
  void Drag(Vector2 distance);  // in UI units
  bool IsPressed() const { return pressed; }

  // --- The mouse wheel, which counts as a short drag

  float wheelStep = 90;  // UI units for one notch
  bool TakesWheel() const;
  void Wheel(float notches);

 private:
  friend void MovePanel(Object&, Vector3);
  void FirstFrame() override { ShowOwnBar(); }
  void Enabled() override { ShowOwnBar(); }
  void Disabled() override;
  void Destroyed() override;
  bool Advance(double seconds) override;
  void WasMoved();
  bool SpringBack();
  Vector2 WayBackAfter(Vector2 move) const;
  void ShowOnBars();
  void ShowOwnBar();
  void FollowBars();
  Ref<Panel> ClippingPanel() const;
  Vector2 OnlyItsWay(Vector2 value) const;

  Ref<ScrollBar> horizontalBar, verticalBar, ownBar;
  mutable std::optional<Bounds> content;
  Vector2 momentum{0};
  bool pressed = false, dragging = false, writesBars = false;
};

}  // namespace engine
