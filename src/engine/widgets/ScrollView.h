#pragma once
#include "engine/base/Event.h"
#include "engine/widgets/Glide.h"
#include "engine/widgets/Panel.h"

namespace engine {

class ScrollBar;
class ScrollView;

enum class ScrollWay { Horizontal, Vertical, Both };
template <>
struct EnumNames<ScrollWay> {
  static constexpr std::string_view names[] = {"Horizontal", "Vertical", "Both"};
};

/// Brings an item to the middle of a scroll view; asked on every frame in which the view coasts.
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
  Ref<ScrollBar> horizontalBar, verticalBar;
  Ref<Centring> centring;

  Panel& GetPanel() const;

  // --- Place

  /// What the content covers, in the panel object's space; measured again after `Remeasure`.
  const Bounds& ContentBounds() const;
  /// The content has changed: its bounds and the scroll bars follow.
  void Remeasure();
  /// Back to the start.
  void ResetPosition();
  /// From 0 (left, top) to 1 (right, bottom) of the way that there is.
  void ScrollTo(Vector2 fraction);
  Vector2 Fraction() const;
  void MoveBy(Vector2 way);  // the content, in the space of the panel's parent
  /// How far the content would have to move to lie within its bounds again.
  Vector2 WayBack() const;

  // --- Momentum

  float momentumAmount = 35;
  Vector2 Momentum() const { return momentum; }
  void SetMomentum(Vector2 value);
  /// How far a momentum carries in so many seconds (one at most); it fades by as much.
  static Vector2 Coast(Vector2& momentum, double seconds);

  bool IsPressed() const { return pressed; }
  bool IsMoving() const { return pressed || isCoasting; }

  Event<> dragStarted, dragFinished;
  Event<> moved;    // after each move by finger or momentum
  Event<> stopped;  // at rest again

  // --- What a finger on the content does; `DragScroll` hands it over

  void Press(bool down);
  void StartDrag();
  void Drag(Vector2 way);  // in UI units
  void FinishDrag();
  bool TakesDrags() const;

 protected:
  void Created() override;

 private:
  bool Advance(double seconds) override;
  bool SpringBack();
  void ShowOnBars();
  void FollowBar();

  mutable std::optional<Bounds> bounds;
  Vector2 momentum{0};
  bool pressed = false, isCoasting = false, writesBars = false;
};

}  // namespace engine
