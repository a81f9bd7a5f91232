/*
 * Scrolls a panel by moving its object and its clipping region in opposite ways, so the bounds of
 * the content, kept in the object's own space, stay valid through a move. Drags, coasting,
 * `ScrollTo` and springs all reach `MovePanel`, which calls `WasMoved` to update the bars and
 * raise `moved`. A change of a bar comes back through `FollowBars`. A press, the wheel or a
 * momentum lists the view as a glide, and `Advance` then fades the momentum, lets the spring
 * finish and raises `stopped`.
 */
#include "engine/widgets/scrolling/ScrollView.h"

#include "engine/skins/Skin.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "engine/widgets/scrolling/ScrollBar.h"

namespace engine {
namespace {

constexpr float kDragToMomentum = 0.0067f;
constexpr float kFade = 0.991f;  // of the momentum, in each millisecond
constexpr float kLeastMomentum = 0.01f;
constexpr float kBackStrength = 10, kWheelStrength = 20;
constexpr float kNear = 0.51f;     // content comes to rest on whole units
constexpr float kBarDistance = 8;  // from the edge of the clipping region

/// What can be seen of the content, without the soft edges.
struct Range {
  Vector2 low, high;
  Vector2 Size() const { return high - low; }
};

Range SeenBy(const Panel& panel) {
  const Rect region = panel.FinalRegion();
  // The region's x and y are its middle: at y 0, height 200 and softness 10 the range is -90 to
  // 90.
  const Vector2 half = Vector2(region.width, region.height) / 2.0f - panel.ClipSoftness();
  return {Vector2(region.x, region.y) - half, Vector2(region.x, region.y) + half};
}

}  // namespace

void ScrollView::DescribeFields(Fields& fields) {
  fields.Add("way", &ScrollView::way)
      .Add("disableDragIfFits", &ScrollView::disableDragIfFits)
      .Add("contentPivot", &ScrollView::contentPivot)
      .Add("restriction", &ScrollView::restriction)
      .Add("momentumAmount", &ScrollView::momentumAmount)
      .Add("barSkin", &ScrollView::barSkin)
      .Add("horizontalBar", &ScrollView::HorizontalBar, &ScrollView::SetHorizontalBar)
      .Add("verticalBar", &ScrollView::VerticalBar, &ScrollView::SetVerticalBar);
}

void ScrollView::SetHorizontalBar(Ref<ScrollBar> bar) {
  if (bar == horizontalBar) return;
  horizontalBar = bar;
  if (bar) On(bar->changed, [this] { FollowBars(); });
}

void ScrollView::SetVerticalBar(Ref<ScrollBar> bar) {
  if (bar == verticalBar) return;
  verticalBar = bar;
  if (bar) On(bar->changed, [this] { FollowBars(); });
}

// --- Place

Ref<Panel> ScrollView::ClippingPanel() const {
  const Ref<Panel> panel = Get<Panel>();
  return panel && panel->IsClipping() ? panel : nullptr;
}

Vector2 ScrollView::OnlyItsWay(Vector2 value) const {
  return {MovesHorizontally() ? value.x : 0, MovesVertically() ? value.y : 0};
}

const Bounds& ScrollView::Content() const {
  if (!content || !GetObject().IsActiveInTree()) {  // hidden widgets are not measured for good
    content = Widget::BoundsBelow(GetObject(), GetObject()).value_or(Bounds{});
  }
  return *content;
}

void ScrollView::Remeasure() {
  content.reset();
  ShowOnBars();
}

void ScrollView::ResetPosition() {
  content.reset();
  ScrollTo(PartOf(contentPivot));
  // `ScrollTo` leaves early when the content is empty and then updates no bar, so the view's own
  // one is brought up to date here.
  ShowOwnBar();
}

Vector2 ScrollView::Fraction() const {
  const Ref<Panel> panel = ClippingPanel();
  if (!panel) return {0, 0};
  // With 100 units hidden before and 300 after it gives 0.25. Up to 0.51 units count as nothing
  // hidden, which makes the ends exact and keeps a zero sum out of the division.
  const auto part = [](float before, float after) {
    if (before + after <= kNear || before <= kNear) return 0.0f;
    return after <= kNear ? 1.0f : before / (before + after);
  };
  const Range seen = SeenBy(*panel);
  const Bounds& all = Content();
  return {part(seen.low.x - all.low.x, all.high.x - seen.high.x),
          part(all.high.y - seen.high.y, seen.low.y - all.low.y)};
}

void ScrollView::ScrollTo(Vector2 fraction) {
  PanelSpring::Stop(GetObject());
  momentum = {0, 0};
  const Ref<Panel> panel = ClippingPanel();
  const Bounds& all = Content();
  if (!panel || all.low == all.high) return;
  const Range seen = SeenBy(*panel);
  // The moves that bring the start and the end into place. With the view from -100 to 100 and
  // content from -300 to 100 in y they are 0 and 200, so a fraction of 0.5 moves it up by 100.
  const Vector2 start(seen.low.x - all.low.x, seen.high.y - all.high.y);
  const Vector2 end(seen.high.x - all.high.x, seen.low.y - all.low.y);
  MoveBy(OnlyItsWay(glm::mix(start, end, fraction)));
}

void ScrollView::MoveBy(Vector2 distance) {
  MovePanel(GetObject(), GetObject().Position() + Vector3(distance, 0));
}

void ScrollView::WasMoved() {
  ShowOnBars();
  moved.Raise();
}

void ScrollView::ShowOwnBar() {
  if (!GetObject().IsActiveInTree()) content.reset();  // measured again when the view appears
  if (barSkin.empty() || verticalBar || way != ScrollWay::Vertical) return;
  const Ref<Panel> panel = ClippingPanel();
  const Ref<Object> parent = GetObject().Parent();
  if (!panel || !parent || !IsEnabledAndActive()) return;
  const bool wasMeasured = content.has_value();
  const float all = Content().Size().y, fraction = Fraction().y;
  if (!wasMeasured) content.reset();  // whoever fills the view may not have finished

  const Rect region = panel->FinalRegion();
  const bool overflows = all > region.height + kNear;
  if (overflows && !ownBar) {
    // The bar lies beside the view, since all that lies below the view is moved and clipped.
    if (const Ref<Object> made = Skin::Make(barSkin, parent)) ownBar = made->Get<ScrollBar>();
    if (!ownBar) barSkin.clear();
  }
  if (!ownBar) return;
  ownBar->GetObject().SetActive(overflows);
  if (!overflows) return;
  // The object's position and the region's offset cancel each other when the view scrolls, so the
  // bar keeps its place.
  const Vector3 edge(region.x + region.width / 2 + kBarDistance, region.y, 0);
  ownBar->GetObject().SetPosition(glm::round(GetObject().Position() + edge));
  ownBar->Get<Widget>()->SetHeight(int(region.height));
  ownBar->ShowPlace(fraction, region.height / all);
}

void ScrollView::Disabled() {
  // As a child of the view's parent it would not be hidden with the view.
  if (ownBar) ownBar->GetObject().SetActive(false);
}

void ScrollView::Destroyed() {
  if (ownBar) ownBar->GetObject().Destroy();
}

void ScrollView::ShowOnBars() {
  ShowOwnBar();
  if (!horizontalBar && !verticalBar) return;
  const Ref<Panel> panel = ClippingPanel();
  const Vector2 fraction = Fraction(), all(Content().Size());
  const Vector2 seen = panel ? SeenBy(*panel).Size() : all;
  // Values written here may raise `changed`; without the flag `FollowBars` would call `ScrollTo`,
  // which ends momentum and spring in the middle of a move.
  writesBars = true;
  if (horizontalBar) horizontalBar->ShowPlace(fraction.x, all.x > 0 ? seen.x / all.x : 1);
  if (verticalBar) verticalBar->ShowPlace(fraction.y, all.y > 0 ? seen.y / all.y : 1);
  writesBars = false;
}

void ScrollView::FollowBars() {
  if (writesBars) return;
  const Vector2 present = Fraction();
  ScrollTo({horizontalBar ? horizontalBar->Value() : present.x,
            verticalBar ? verticalBar->Value() : present.y});
}

Vector2 ScrollView::WayBack() const { return WayBackAfter({0, 0}); }

Vector2 ScrollView::WayBackAfter(Vector2 move) const {
  const Ref<Panel> panel = ClippingPanel();
  if (!panel) return {0, 0};
  // With the view from -100 to 100, content of height 400 has a surplus of 200, so its low end may
  // go down to -300. At -330 the way back is 30.
  const auto way = [](float low, float high, float seenLow, float seenHigh) {
    // Content that fits may lie anywhere in view; larger content has to fill it.
    const float surplus = std::max(high - low - (seenHigh - seenLow), 0.0f);
    if (low < seenLow - surplus) return seenLow - surplus - low;
    if (high > seenHigh + surplus) return seenHigh + surplus - high;
    return 0.0f;
  };
  const Range seen = SeenBy(*panel);
  const Vector2 low = Vector2(Content().low) + move + restriction;
  const Vector2 high = Vector2(Content().high) + move - restriction;
  return OnlyItsWay(
      {way(low.x, high.x, seen.low.x, seen.high.x), way(low.y, high.y, seen.low.y, seen.high.y)});
}

bool ScrollView::SpringBack() {
  const Vector2 back = WayBack();
  if (glm::length(back) <= kNear) return false;
  PanelSpring::Begin(GetObject(), glm::round(GetObject().Position() + Vector3(back, 0)),
                     kBackStrength);
  return true;
}

// --- Under the finger

bool ScrollView::TakesDrags() const {
  if (!IsEnabledAndActive()) return false;
  if (!disableDragIfFits) return true;
  const Ref<Panel> panel = ClippingPanel();
  if (!panel) return true;
  const Range seen = SeenBy(*panel);
  const Vector2 hidden =
      glm::max(seen.low - Vector2(Content().low), Vector2(Content().high) - seen.high);
  const Vector2 counts = OnlyItsWay(hidden);
  return std::max(counts.x, counts.y) > kNear;
}

void ScrollView::Press(bool down) {
  if (down == pressed) return;
  if (!down) {
    // Cleared before the handlers of `dragFinished` run, so that they find the view released and
    // can press it anew.
    pressed = false;
    SpringBack();
    if (std::exchange(dragging, false)) dragFinished.Raise();
    return;
  }
  content.reset();
  if (!TakesDrags()) return;
  pressed = true;
  momentum = {0, 0};
  PanelSpring::Stop(GetObject());
  Go(*this);
}

void ScrollView::StartDrag() {
  if (!pressed) return;
  dragging = true;
  dragStarted.Raise();
}

void ScrollView::Drag(Vector2 distance) {
  if (!pressed || !IsEnabledAndActive()) return;
  if (const Ref<Object> parent = GetObject().Parent()) {
    // Taking away the image of the origin drops the parent's position and leaves only its scale
    // and rotation.
    distance = Vector2(parent->ToLocal({distance, 0}) - parent->ToLocal({0, 0, 0}));
  }
  distance = OnlyItsWay(distance);
  // At the default amount 10 units add 10 * 35 * 0.0067 = 2.3; an axis that does not scroll has
  // been zeroed before.
  momentum += distance * momentumAmount * kDragToMomentum;
  MoveBy(distance);
}

// --- The mouse wheel

bool ScrollView::TakesWheel() const {
  const Ref<Panel> panel = ClippingPanel();
  if (!panel || pressed || !IsEnabledAndActive()) return false;
  content.reset();
  const Vector2 surplus = OnlyItsWay(Vector2(Content().Size()) - SeenBy(*panel).Size());
  return std::max(surplus.x, surplus.y) > kNear || restriction != Vector2(0, 0);
}

void ScrollView::Wheel(float notches) {
  Object& object = GetObject();
  const Vector3 from = PanelSpring::RestingPlace(object);  // quick notches add up
  // From rest at y 0, one notch of -1 aims at 90; another before arrival aims at 180.
  const Vector2 step = notches * wheelStep * (MovesVertically() ? Vector2(0, -1) : Vector2(1, 0));
  // Corrects the goal rather than the present place, so a notch near an end stops at that end.
  const Vector2 back = WayBackAfter(Vector2(from - object.Position()) + step);
  momentum = {0, 0};
  dragStarted.Raise();
  PanelSpring::Begin(object, glm::round(from + Vector3(step + back, 0)), kWheelStrength,
                     [this] { dragFinished.Raise(); });
  Go(*this);
}

// --- On its own

void ScrollView::SetMomentum(Vector2 value) {
  momentum = value;
  if (momentum != Vector2(0, 0)) Go(*this);
}

Vector2 ScrollView::Coast(Vector2& momentum, double seconds) {
  const float left = std::pow(kFade, WholeMilliseconds(seconds));
  // This is the fading momentum summed over the time, so cutting it into frames of whole
  // milliseconds changes nothing. Over 100 ms a momentum of 10 carries 39.5 units and sinks to
  // 4.05.
  const Vector2 distance = momentum * (0.06f * (left - 1) / std::log(kFade));
  momentum *= left;
  return distance;
}

bool ScrollView::Advance(double seconds) {
  if (pressed) {
    // The distance is dropped: the finger moves the content, and a finger that rests before
    // letting go loses its momentum.
    Coast(momentum, seconds);
    return true;
  }
  if (glm::length(momentum) >= kLeastMomentum) {
    MoveBy(OnlyItsWay(Coast(momentum, seconds)));
    if (centring && centring->IsEnabledAndActive()) {
      centring->Coasting(*this);
    } else {
      // Momentum still carries the content while the spring pulls, so beyond an end the goal is
      // set anew each frame from the place just reached.
      SpringBack();
    }
    return true;
  }
  momentum = {0, 0};
  if (PanelSpring::IsRunning(GetObject())) return true;
  MovePanel(GetObject(), glm::round(GetObject().Position()));  // pictures look sharp on whole units
  stopped.Raise();
  // A handler of `stopped` may have pressed or pushed the view again; `Go` adds nothing while it
  // is still listed, so the result has to keep it running.
  return pressed || momentum != Vector2(0, 0);
}

}  // namespace engine
