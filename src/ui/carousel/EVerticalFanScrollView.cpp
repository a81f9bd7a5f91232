/*
 * Fans the rows of a scroll view out sideways by their distance from a line and tracks the one
 * nearest to it. Reset gathers, sorts and stacks the rows; after that the panel moves while the
 * rows keep their heights in it, and Refresh derives the push, the drawing order and the selection
 * from the scroll offset. Frame calls Refresh while isMoving is set, by a drag or by a glide of
 * SelectAt. Reset has to come before SelectAt, which otherwise has no rows to choose from.
 */
#include "ui/carousel/EVerticalFanScrollView.h"

#include "app/log/Debugger.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/widgets/scrolling/PanelSpring.h"

namespace game {
namespace {

constexpr double kFanGlide = 0.5;  // seconds
const Color kPlain(1, 1, 1, 1), kGreyed(0.5f, 0.5f, 0.5f, 1);

}  // namespace

void EVerticalFanScrollView::DescribeFields(engine::Fields& fields) {
  fields.Add("displayCount", &EVerticalFanScrollView::displayCount)
      .Add("keepLeft", &EVerticalFanScrollView::keepLeft)
      .Add("startY", &EVerticalFanScrollView::startY);
}

void EVerticalFanScrollView::FirstFrame() {
  ScrollView& view = *Get<ScrollView>();
  On(view.dragStarted, [this] {
    gliding.Stop();
    isMoving = true;
  });
  On(view.stopped, [this] {
    // The flag is cleared as it is read, so a stop that ends no movement raises nothing.
    if (std::exchange(isMoving, false)) onMovingFinish.Raise();
  });
}

void EVerticalFanScrollView::Frame() {
  if (isMoving) Refresh();
}

void EVerticalFanScrollView::Reset(int index) {
  TakeRows();
  if (rows.empty()) return;
  // The former selection is looked up among the rows just taken; if it is gone, row 0 comes onto
  // the line.
  PlaceRows(index < 0 ? selectedIndex() : index);
  Refresh();
}

void EVerticalFanScrollView::TakeRows() {
  rows.clear();
  for (const Ref<Object>& child : GetObject().Children()) {
    if (const Ref<Widget> row = child->Get<Widget>()) rows.push_back(row);
  }
  // Names count by value, so 10 follows 9. A name without a number counts as 0, and equal ones
  // stay in child order.
  std::ranges::stable_sort(
      rows, {}, [](const auto& row) { return std::atoi(row->GetObject().Name().c_str()); });
  byDistance = rows;
  if (rows.empty()) return;

  const Widget& first = *rows[0];
  startDepth = first.Depth();
  const Rect view = Get<Panel>()->FinalRegion();
  const float width = float(first.Width()), height = float(first.Height());
  const float gaps = float(std::max(displayCount - 1, 1));
  // Four rows of 120 in a view of 600 lie 160 apart, as 3 * 160 + 120 fills it exactly. Rows too
  // high to fit side by side come closer than their height and overlap.
  distance = height + (view.height - height * float(displayCount)) / gaps;
  // A row that touches the upper or lower edge of the view is pushed by the whole spare width. The
  // bound of 1 avoids a division by zero when a row is as high as the view.
  aside = (view.width - width) / std::max((view.height - height) / 2, 1.0f);
  const float pivot = PartOf(first.GetPivot()).x;  // how far to the right in the row
  startX = keepLeft ? view.x - view.width / 2 + width * pivot
                    : view.x + view.width / 2 - width * (1 - pivot);

  // The first and the last row can be scrolled onto the line.
  const float all = height + distance * float(rows.size() - 1);
  Get<ScrollView>()->restriction = {0, std::max(all - (height + view.height) / 2, 0.0f)};
}

void EVerticalFanScrollView::PlaceRows(int index) {
  Object& object = GetObject();
  // A spring or glide still at work would go on moving the panel after the rows have been laid
  // out.
  PanelSpring::Stop(object);
  gliding.Stop();
  MovePanel(object, object.Position() - Vector3(0, Scrolled(), 0));
  for (int i = 0; i < int(rows.size()); ++i) {
    Object& row = rows[size_t(i)]->GetObject();
    const Vector3 at = row.Position();
    // For index 2 and rows 160 apart, row 0 lies 320 above the line, row 2 on it and row 3 160
    // below.
    row.SetPosition({at.x, startY + distance * float(index - i), at.z});
  }
  Get<ScrollView>()->Remeasure();
}

float EVerticalFanScrollView::Scrolled() const { return -Get<Panel>()->ClipOffset().y; }

int EVerticalFanScrollView::selectedIndex() const {
  const auto found = std::ranges::find(rows, selected);
  return found == rows.end() ? 0 : int(found - rows.begin());
}

void EVerticalFanScrollView::Refresh() {
  if (rows.empty()) return;
  const float scrolled = Scrolled();
  for (const Ref<Widget>& row : rows) {
    Object& object = row->GetObject();
    const Vector3 at = object.Position();
    const float push = std::abs(at.y + scrolled - startY) * aside;
    object.SetPosition({keepLeft ? startX + push : startX - push, at.y, at.z});
  }
  // The x just set stands in for the distance: the row on the line is pushed least, and the sign
  // for keepLeft makes it the last one on either side.
  std::ranges::stable_sort(byDistance, {}, [this](const Ref<Widget>& row) {
    const float x = row->GetObject().Position().x;
    return keepLeft ? -x : x;
  });
  if (selected == byDistance.back()) return;
  selected = byDistance.back();
  BringForward(*selected);
  onSelectChange.Raise();
}

// Numbers the depths of all parts anew, far rows first, so that nearer rows cover them. Sorting by
// the old depth keeps the layers within a row: from 10 on, two rows of three parts get 10 to 12
// and 13 to 15.
void EVerticalFanScrollView::BringForward(Widget& chosen) {
  int depth = startDepth;
  for (const Ref<Widget>& row : byDistance) {
    auto parts = row->GetObject().Below<Widget>(Sweep::All);
    std::ranges::stable_sort(parts, {}, [](const auto& part) { return part->Depth(); });
    for (const Ref<Widget>& part : parts) {
      part->SetDepth(depth++);
      part->SetColor(row == &chosen ? kPlain : kGreyed);
    }
  }
}

void EVerticalFanScrollView::SelectAt(int index, bool glides) {
  if (index < 0 || index >= int(rows.size())) {
    return Debugger::LogWarning(
        Format("选中目标超出范围,index={0},maxIndex={1}", index, int(rows.size()) - 1));
  }
  gliding.Stop();
  PanelSpring::Stop(GetObject());
  // A row at -160 with the line at 0 needs 160 upward; if 100 are already scrolled, 60 remain.
  const float way = startY - rows[size_t(index)]->GetObject().Position().y - Scrolled();
  const Vector3 goal = GetObject().Position() + Vector3(0, way, 0);
  if (!glides) {
    MovePanel(GetObject(), goal);
    Refresh();
    return onDirectSelectFinish.Raise();
  }
  isMoving = true;
  gliding = Start([this, from = GetObject().Position(), goal]() -> Routine {
    const double begun = Time().RealTime();
    for (double part = 0; part < 1;) {
      co_await NextFrame();
      part = std::min((Time().RealTime() - begun + Clock::kEarly) / kFanGlide, 1.0);
      MovePanel(GetObject(), glm::mix(from, goal, float(part)));
    }
    // Frame stops refreshing once isMoving is cleared, so the end position is drawn here. Clearing
    // it before the event lets listeners find moving() false.
    Refresh();
    isMoving = false;
    onMovingFinish.Raise();
  });
}

}  // namespace game
