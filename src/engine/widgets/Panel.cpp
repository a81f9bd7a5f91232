#include "engine/widgets/Panel.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/WidgetImage.h"

namespace engine {
namespace {

Vector2 WindowSize() {
  const Window& window = Service<Window>();
  return Vector2(window.Width(), window.Height()) / window.PixelsPerUnit();
}

/// The four edges of a region upright on an object, which may be turned and scaled.
void AddPlanes(const Object& object, const Rect& region, Vector2 softness,
               std::vector<ClipPlane>& out) {
  const Matrix toLocal = glm::inverse(object.World());
  const std::array<float, 2> middle{region.x, region.y}, half{region.width / 2, region.height / 2};
  for (int axis = 0; axis < 2; ++axis) {
    const Vector3 along(toLocal[0][axis], toLocal[1][axis], toLocal[2][axis]);
    const float offset = toLocal[3][axis] - middle[size_t(axis)];
    out.push_back({along, offset + half[size_t(axis)], softness[axis]});
    out.push_back({-along, half[size_t(axis)] - offset, softness[axis]});
  }
}

bool AreDrawnTogether(const DrawList& a, const DrawList& b) {
  return a.source == b.source && (a.source || a.page == b.page) && !a.blursBehind && !b.blursBehind;
}

}  // namespace

void Panel::DescribeFields(Fields& fields) {
  fields.Add("depth", &Panel::Depth, &Panel::SetDepth)
      .Add("softness", &Panel::ClipSoftness, &Panel::SetClipSoftness)
      .Add("clipOffset", &Panel::ClipOffset, &Panel::SetClipOffset)
      .Put({"clip",  // "x,y,width,height" around the middle also switches the clipping on
            [](Component& at, std::string_view text, const FieldPlace& place) {
              Rect region;
              if (!ReadField(text, place, region)) return false;
              static_cast<Panel&>(at).SetClipRegion(region);
              static_cast<Panel&>(at).SetClipping(true);
              return true;
            },
            [](const Component& from, Component& to, const CopyMap&) {
              static_cast<Panel&>(to).SetClipRegion(static_cast<const Panel&>(from).clipRegion);
              static_cast<Panel&>(to).SetClipping(static_cast<const Panel&>(from).clipping);
            }})
      .Put({"queue",
            [](Component& at, std::string_view text, const FieldPlace& place) {
              int queue = 0;
              if (!ReadField(text, place, queue)) return false;
              static_cast<Panel&>(at).SetFixedQueue(queue);
              return true;
            },
            [](const Component& from, Component& to, const CopyMap&) {
              static_cast<Panel&>(to).SetFixedQueue(static_cast<const Panel&>(from).fixedQueue);
            }});
}

void Panel::SetDepth(int value) {
  if (depth == value) return;
  depth = value;
  Service<Drawing>().panelsSorted = false;
}

// --- Clipping

void Panel::SetClipping(bool value) {
  clipping = value;
  Service<Drawing>().clipsKnown = false;
}

void Panel::SetClipRegion(Rect value) {
  clipRegion = value;
  Service<Drawing>().clipsKnown = false;
}

void Panel::SetClipSoftness(Vector2 value) {
  softness = value;
  Service<Drawing>().clipsKnown = false;
}

void Panel::SetClipOffset(Vector2 value) {
  if (clipOffset == value) return;
  clipOffset = value;
  Service<Drawing>().clipsKnown = false;
  if (onClipMove) onClipMove(*this);
}

Rect Panel::FinalRegion() const {
  if (clipping) {
    return {clipRegion.x + clipOffset.x, clipRegion.y + clipOffset.y, clipRegion.width,
            clipRegion.height};
  }
  const Vector2 window = WindowSize();
  return {0, 0, window.x, window.y};
}

Vector2 Panel::ViewSize() const {
  const Rect region = FinalRegion();
  return {region.width, region.height};
}

std::array<Vector3, 4> Panel::WorldCorners() const {
  const Rect region = FinalRegion();
  const float left = region.x - region.width / 2, right = region.x + region.width / 2;
  const float bottom = region.y - region.height / 2, top = region.y + region.height / 2;
  std::array<Vector3, 4> corners{Vector3(left, bottom, 0), Vector3(left, top, 0),
                                 Vector3(right, top, 0), Vector3(right, bottom, 0)};
  if (clipping) {
    for (Vector3& corner : corners) corner = GetObject().ToWorld(corner);
  }
  return corners;
}

bool Panel::Shows(Vector3 world) const {
  if (clipping) {
    const Rect region = FinalRegion();
    const Vector3 local = GetObject().ToLocal(world);
    if (std::abs(local.x - region.x) > region.width / 2) return false;
    if (std::abs(local.y - region.y) > region.height / 2) return false;
  }
  const Ref<Panel> above = Above();
  return !above || above->Shows(world);
}

void Panel::RefreshClip() {
  std::vector<ClipPlane> planes;
  for (Ref<Panel> panel = this; panel; panel = panel->Above()) {
    if (panel->clipping) {
      AddPlanes(panel->GetObject(), panel->FinalRegion(), panel->softness, planes);
    }
  }
  if (planes == clip) return;
  clip = std::move(planes);
  contentKnown = false;
  for (Widget* widget : widgets) {
    if (widget) widget->placeKnown = false;
  }
}

// --- Its place in the drawing

Ref<Panel> Panel::Above() const {
  const Ref<Object> parent = GetObject().Parent();
  return parent ? parent->Nearest<Panel>() : Ref<Panel>();
}

void Panel::Enabled() {
  Service<Drawing>().Add(*this);
  orderKnown = false;
  if (const Ref<Panel> above = Above()) above->orderKnown = false;  // it may hold widgets of ours
}

void Panel::Disabled() {
  Service<Drawing>().Remove(*this);
  for (Widget* widget : widgets) {
    if (widget) widget->panel = nullptr;
  }
  widgets.clear();
  batches.clear();
  if (const Ref<Panel> above = Above()) above->orderKnown = false;
}

void Panel::Moved() {
  if (clipping) Service<Drawing>().clipsKnown = false;
}

void Panel::Rehung() {
  Service<Drawing>().panelsSorted = false;
  Service<Drawing>().clipsKnown = false;
}

void Panel::SetFixedQueue(std::optional<int> value) { fixedQueue = value; }

int Panel::FirstQueue() const {
  Service<Drawing>().Prepare();
  return batches.empty() ? fixedQueue.value_or(Drawing::kFirstQueue) : batches[0]->queue;
}

int Panel::BatchCount() const {
  Service<Drawing>().Prepare();
  return int(batches.size());
}

// --- Its widgets

void Panel::TakeWidgets() {
  orderKnown = true;
  contentKnown = false;
  std::vector<Widget*> taken;
  taken.reserve(widgets.size());
  GetObject().VisitActive([&](Object& object) {
    bool ours = true;
    if (&object != &GetObject()) object.VisitAll<Panel>([&](Panel&) { ours = false; });
    if (!ours) return false;
    object.VisitAll<Widget>([&](Widget& widget) {
      if (!widget.IsEnabled()) return;
      if (widget.panel != this) {
        widget.LeavePanel();
        widget.placeKnown = false;
      }
      taken.push_back(&widget);
    });
    return true;
  });
  for (Widget* widget : widgets) {
    if (widget) widget->panel = nullptr;
  }
  std::ranges::stable_sort(taken, {}, &Widget::Depth);
  widgets = std::move(taken);
  for (size_t i = 0; i < widgets.size(); ++i) {
    widgets[i]->panel = this;
    widgets[i]->place = int(i);
  }
}

void Panel::RefreshContent() {
  if (contentKnown) return;
  contentKnown = true;
  for (Widget* widget : widgets) {
    if (widget) widget->RefreshImage(clip);
  }
  FormBatches();
  // Counted over all panels: a new one may stand where one that is gone has stood in memory.
  static int lastVersion = 0;
  contentVersion = ++lastVersion;
}

void Panel::FormBatches() {
  size_t count = 0;
  const DrawList* last = nullptr;
  for (size_t i = 0; i < widgets.size(); ++i) {
    if (!widgets[i]) continue;
    WidgetImage& image = *widgets[i]->image;
    image.batch = -1;
    if (image.corners.empty()) continue;
    const DrawList& list = image.list;
    if (!last || !AreDrawnTogether(*last, list)) {
      if (count == batches.size()) batches.push_back(std::make_unique<DrawBatch>());
      batches[count++]->firstWidget = i;
    }
    last = &list;
    image.batch = int(count) - 1;
    batches[count - 1]->endWidget = i + 1;
  }
  batches.resize(count);
}

}  // namespace engine
