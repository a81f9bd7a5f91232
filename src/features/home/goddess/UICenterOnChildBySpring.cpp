/*
 * Brings the nearest item of a scroll view to its middle after a drag. FindView comes first in
 * both Recenter and CenterOn; it finds the view once and binds its drag events. Recenter picks the
 * item, PagedFrom may exchange it for a neighbour after a long enough swipe, and CenterOn starts
 * the spring and reports the choice.
 */
#include "features/home/goddess/UICenterOnChildBySpring.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Fields.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "engine/widgets/scrolling/ScrollBar.h"

namespace game {

void UICenterOnChildBySpring::DescribeFields(engine::Fields& fields) {
  fields.Add("springStrength", &UICenterOnChildBySpring::springStrength)
      .Add("nextPageThreshold", &UICenterOnChildBySpring::nextPageThreshold);
}

void UICenterOnChildBySpring::Enabled() {
  // At the first enabling there is no view yet, and FirstFrame does the centring; this line serves
  // later ones.
  if (view) Recenter();
}

void UICenterOnChildBySpring::Disabled() {
  if (view) view->centring = {};
}

bool UICenterOnChildBySpring::FindView() {
  if (!view) {
    view = GetObject().Nearest<ScrollView>();
    if (!view) {
      Log::Warn("UICenterOnChildBySpring requires ScrollView on a parent object in order to work");
      SetEnabled(false);
      return false;
    }
    const auto onDragFinished = [this] {
      if (IsEnabled()) Recenter();
    };
    On(view->dragStarted, [this] { isSwipe = Service<Input>().IsTouching(); });
    On(view->dragFinished, onDragFinished);
    for (const Ref<ScrollBar>& bar : {view->HorizontalBar(), view->VerticalBar()}) {
      if (bar) On(bar->dragFinished, onDragFinished);
    }
  }
  // Set on each call, since Disabled clears it while the view itself stays known.
  view->centring = *this;
  return bool(view->GetObject().Get<Panel>());
}

Vector3 UICenterOnChildBySpring::Middle() const {
  const auto corners = view->GetObject().Get<Panel>()->WorldCorners();
  // Corners 0 and 2 lie opposite each other, so their mean is the centre.
  return (corners[0] + corners[2]) / 2.0f;
}

void UICenterOnChildBySpring::Coasting(ScrollView& coasting) {
  // With paging on, the momentum is dropped, so that the view doesn't coast past the page chosen
  // at the end of the drag.
  nextPageThreshold == 0 ? Recenter() : coasting.SetMomentum({0, 0});
}

void UICenterOnChildBySpring::Recenter() {
  if (!FindView() || GetObject().ChildCount() == 0) return;
  Vector2 momentum = view->Momentum() * view->momentumAmount;
  const Vector3 lookAhead = 0.01f * Vector3(ScrollView::Coast(momentum, 2), 0);
  const Object& panel = view->GetObject();
  // Content that coasts 50 to the right brings in an item from the left. With the middle at 0 the
  // search is therefore around -50.
  const Vector3 picking = panel.ToLocal(Middle()) - lookAhead;

  Ref<Object> nearest;
  float least = std::numeric_limits<float>::max();
  for (const Ref<Object>& child : GetObject().Children()) {
    const float distance = glm::distance(panel.ToLocal(child->WorldPosition()), picking);
    if (!child->IsActiveInTree() || distance >= least) continue;
    least = distance;
    nearest = child;
  }
  // The exchange stands first so that the flag is cleared in any case. If the drag has already
  // brought another item nearest, that one is taken without paging.
  const bool mayPage = std::exchange(isSwipe, false) && nearest && nearest == centered;
  CenterOn(mayPage ? PagedFrom(nearest) : nearest);
}

Ref<Object> UICenterOnChildBySpring::PagedFrom(Ref<Object> nearest) const {
  const float threshold = std::abs(nextPageThreshold);
  if (threshold == 0) return nearest;
  const Vector2 drag = Service<Input>().CurrentTouch().dragged;
  const float delta = view->way == ScrollWay::Horizontal ? drag.x
                      : view->way == ScrollWay::Vertical ? drag.y
                                                         : glm::length(drag);
  if (std::abs(delta) <= threshold) return nearest;
  const Ref<Grid> grid = GetObject().Get<Grid>();
  if (!grid) {
    Log::Warn("the next-page threshold needs a sorted grid");
    return nearest;
  }
  const auto cells = grid->Cells();
  // From place 2, a drag of 80 with a threshold of 50 leads to place 1, and one of -80 to place 3.
  // The clamp keeps the first and last cells from running over.
  const auto place = std::ranges::find(cells, nearest) - cells.begin() + (delta > 0 ? -1 : 1);
  return cells[size_t(std::clamp<ptrdiff_t>(place, 0, std::ssize(cells) - 1))];
}

void UICenterOnChildBySpring::CenterOn(Ref<Object> item) {
  if (!FindView()) return;
  centered = item;
  if (item) {
    Object& panel = view->GetObject();
    const Vector3 away = panel.ToLocal(item->WorldPosition()) - panel.ToLocal(Middle());
    const Vector3 way{view->MovesHorizontally() ? away.x : 0, view->MovesVertically() ? away.y : 0,
                      0};
    // The panel moves against the offset: an item 120 to the right shifts it by -120.
    PanelSpring::Begin(panel, panel.Position() - way, springStrength, onFinished);
  }
  // Called as the spring starts, and also with an empty item if no child is active.
  if (onCenter) onCenter(centered);
}

}  // namespace game
