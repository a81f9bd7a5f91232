/*
 * Keeps a widget's size, look and place in its panel, and rebuilds its image only as far as
 * needed. Setters that alter the geometry go through Changed, which marks both the quads and their
 * placing as stale, while a mere move spoils just the placing. RefreshImage later makes good
 * whatever is stale. Joining a panel only asks the nearest one to renew its order; `panel` and
 * `place` are valid once it has taken the widget in.
 */
#include "engine/widgets/Widget.h"

#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetImage.h"

namespace engine {
Widget::Widget() = default;
// The panel holds a plain pointer to the widget, which must be gone before the widget is.
Widget::~Widget() { LeavePanel(); }

void Widget::DescribeFields(Fields& fields) {
  fields.Add("width", &Widget::Width, &Widget::SetWidth)
      .Add("height", &Widget::Height, &Widget::SetHeight)
      .Add("size", &Widget::Size, &Widget::SetSizeOf)
      .Add("pivot", &Widget::GetPivot, &Widget::SetPivot)
      .Add("depth", &Widget::Depth, &Widget::SetDepth)
      .Add("color", &Widget::GetColor, &Widget::SetColor);
}

void Widget::SetSize(int newWidth, int newHeight) {
  Resize(std::max(newWidth, 1), std::max(newHeight, 1));
}

void Widget::SetPivot(Pivot value) {
  if (pivot == value) return;
  pivot = value;
  Changed();
}

void Widget::SetDepth(int value) {
  if (depth == value) return;
  depth = value;
  // Depth changes only the order, so the quads are kept.
  if (panel) panel->orderKnown = false;
}

void Widget::SetColor(const Color& value) {
  if (color == value) return;
  color = value;
  Changed();
}

// Pivots are numbered row by row from the top left, while y runs upwards. TopRight is 2, so column
// 2 and row 0: a widget of 100x40 then starts at -100,-40 and lies left of and below its object.
Rect Widget::LocalRect() const {
  const int column = int(pivot) % 3, row = int(pivot) / 3;
  const auto w = float(width), h = float(height);
  return {-w * float(column) / 2, -h * float(2 - row) / 2, w, h};
}

std::optional<Bounds> Widget::BoundsBelow(const Object& object, const Object& relativeTo,
                                          bool withHidden) {
  std::optional<Bounds> all;
  for (const Ref<Widget>& widget :
       object.Below<Widget>(withHidden ? Sweep::All : Sweep::ActiveOnly)) {
    // The sweep leaves out inactive objects; this leaves out widgets switched off on active ones.
    if (!withHidden && !widget->IsEnabled()) continue;
    const Rect rect = widget->LocalRect();
    for (const Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
      const Vector3 local(rect.x + corner.x * rect.width, rect.y + corner.y * rect.height, 0);
      const Vector3 point = relativeTo.ToLocal(local, widget->GetObject());
      // Starts from the first corner and not from zero, which would draw the origin into the
      // bounds. Without widgets the result stays empty.
      if (!all) all = Bounds{point, point};
      all->low = glm::min(all->low, point);
      all->high = glm::max(all->high, point);
    }
  }
  return all;
}

// --- Its panel

Ref<Panel> Widget::GetPanel() const {
  return panel && panel->IsAlive() ? panel : GetObject().Nearest<Panel>();
}

Ref<DrawBatch> Widget::Batch() const {
  Service<Drawing>().PrepareForFollowers();
  return panel && image && image->batch >= 0 ? panel->batches[size_t(image->batch)].get() : nullptr;
}

void Widget::Enabled() { JoinPanel(); }

void Widget::Disabled() {
  LeavePanel();
  if (image) image->behind.reset();
}

void Widget::Rehung() {
  // An inactive widget is in no panel; Enabled joins the right one later.
  if (!IsEnabledAndActive()) return;
  LeavePanel();
  JoinPanel();
}

void Widget::Moved() {
  // The quads are in the object's own space, so they outlast a move.
  placeKnown = false;
  if (panel) panel->contentKnown = false;
}

void Widget::Changed() {
  listKnown = false;
  Moved();
}

/// The panel takes it in when the order is next asked for.
void Widget::JoinPanel() {
  Service<Drawing>().SetUpInterface();  // the UI root has a panel from now on
  if (const Ref<Panel> nearest = GetObject().Nearest<Panel>()) nearest->orderKnown = false;
}

void Widget::LeavePanel() {
  if (!panel) return;
  // Empties the slot instead of erasing it, since that would shift the places that other widgets
  // remember.
  panel->widgets[size_t(place)] = nullptr;
  panel->orderKnown = false;
  panel = nullptr;
}

// --- Its image

void Widget::RefreshImage(const std::vector<ClipPlane>& clip) {
  if (!image) image = std::make_unique<WidgetImage>();
  if (!listKnown) {
    // Set before building, so that a failed Build is not repeated until the next Changed, and a
    // Changed raised during Build still counts.
    listKnown = true;
    image->list.Clear();
    Guarded([&] { Build(image->list); }, [&] { return Describe(); });
    image->Measure();
  }
  // A different clip alone does not get past this line: whoever changes it must also clear
  // `placeKnown`.
  if (placeKnown) return;
  placeKnown = true;
  image->Place(GetObject().World(), GetObject().AlphaInTree(), clip);
}

}  // namespace engine
