/*
 * Keeps the lists of panels, camera views and 3D drawables and turns them into a picture in the
 * engine's drawing phase. Draw hands over to Paint, which calls Prepare, lets the views make their
 * strips and passes them to the painter. Prepare has a fixed order, since later steps build on
 * earlier ones: panels are sorted, clips and contents refreshed, views sorted, queues counted,
 * views refreshed. The flags panelsSorted and clipsKnown let a frame skip what still holds.
 */
#include "engine/draw/Drawing.h"

#include <SDL_render.h>

#include "engine/base/Log.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/draw/cameras/CameraView.h"
#include "engine/draw/pictures/PictureLibrary.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetImage.h"

namespace engine {
namespace {

constexpr int kUiLayer = 15;
constexpr int kUiCameraOrder = 100;

// In world units: a window 720 pixels high at 100 pixels per unit gives 3.6.
float HalfWindowHeight() {
  const Window& window = Service<Window>();
  return float(window.Height()) / 2 / window.PixelsPerUnit();
}

int LevelInTree(const Object* at) {
  int level = 0;
  while ((at = at->Parent().Get())) ++level;
  return level;
}

/// Returns whether `a` comes first when the tree is read from the top, parents before their
/// children.
bool ComesBefore(const Object& a, const Object& b) {
  const Object *x = &a, *y = &b;
  int levelX = LevelInTree(x), levelY = LevelInTree(y);
  // Has to be noted before the loops below make the two levels equal.
  const bool aIsHigher = levelX < levelY;
  // At most one of these loops runs. With a on level 3 and b on level 1, x climbs two steps and y
  // stays.
  for (; levelX > levelY; --levelX) x = x->Parent().Get();
  for (; levelY > levelX; --levelY) y = y->Parent().Get();
  // Here one object is the other or lies above it, and the higher one comes first. An object does
  // not come before itself, which sorting relies on.
  if (x == y) return aIsHigher;
  // Both are on one level now, so they reach the top together and testing x alone is enough.
  while (x->Parent() && x->Parent() != y->Parent()) {
    x = x->Parent().Get();
    y = y->Parent().Get();
  }
  return x->SiblingIndex() < y->SiblingIndex();
}

}  // namespace

Drawing::Drawing() {
  Engine::Get().At(Phase::Draw, [this] { Draw(); });
  Service<Window>().resized.Add(*this, [this] { FitWindow(); });
}

// Defined here because the header only declares Painter and CameraView, and the unique_ptrs need
// the whole types to delete them.
Drawing::~Drawing() = default;

/// Every widget of the interface belongs to some panel, and the UI camera sees them all.
void Drawing::SetUpInterface() {
  if (isSetUp || Engine::IsQuitting()) return;
  // Set before anything is attached: a panel that registers through Add calls this method again.
  isSetUp = true;
  Engine& engine = Engine::Get();
  engine.UiRoot().GetOrAttach<Panel>();
  // A camera that is already there keeps its own order, layers and height.
  if (engine.UiCamera().Get<Camera>()) return;
  Camera& camera = engine.UiCamera().Attach<Camera>();
  camera.order = kUiCameraOrder;
  camera.layers = {kUiLayer};
  camera.halfHeight = HalfWindowHeight();
}

/// Pictures and letters are made for the pixels that they cover, so hidden ones are out of date
/// too.
void Drawing::FitWindow() {
  Engine& engine = Engine::Get();
  if (const auto camera = engine.UiCamera().Get<Camera>()) camera->halfHeight = HalfWindowHeight();
  for (const Ref<Object>& top : engine.Tops()) {
    for (const Ref<Widget>& widget : top->Below<Widget>(Sweep::All)) {
      widget->Changed();
      // The blurred background was made for the old size; the painter makes a new one when it
      // finds none.
      if (widget->image) widget->image->behind.reset();
    }
  }
  // Paint makes a new painter when it needs one, so the count of uploaded bytes begins at 0 again.
  painter.reset();
}

// --- Who takes part

void Drawing::Add(Panel& panel) {
  SetUpInterface();
  panels.push_back(&panel);
  panelsSorted = clipsKnown = false;
}

void Drawing::Remove(Panel& panel) {
  // Taking one out leaves the others in order, so the panels need no new sorting.
  std::erase(panels, &panel);
  for (const auto& view : views) view->Forget(panel);
}

void Drawing::Add(Camera& camera) { views.push_back(std::make_unique<CameraView>(camera)); }

void Drawing::Remove(Camera& camera) {
  std::erase_if(views, [&](const auto& view) { return &view->GetCamera() == &camera; });
}

void Drawing::Add(Drawable3D& drawable) { drawables.push_back(&drawable); }
void Drawing::Remove(Drawable3D& drawable) { std::erase(drawables, &drawable); }

std::vector<Ref<Camera>> Drawing::Cameras() {
  SetUpInterface();
  SortViews();
  std::vector<Ref<Camera>> all;
  for (const auto& view : views) all.emplace_back(view->GetCamera());
  return all;
}

// --- The order

void Drawing::SortViews() {
  const auto order = [](const auto& view) { return view->GetCamera().order; };
  // A camera's order can change without notice here, so it is checked on each call. The stable
  // sort keeps cameras of equal order as they were added.
  if (!std::ranges::is_sorted(views, {}, order)) std::ranges::stable_sort(views, {}, order);
}

void Drawing::Arrange() {
  SetUpInterface();
  if (!panelsSorted) {
    panelsSorted = true;
    std::ranges::stable_sort(panels, [](const Panel* a, const Panel* b) {
      if (a->Depth() != b->Depth()) return a->Depth() < b->Depth();
      return ComesBefore(a->GetObject(), b->GetObject());
    });
  }
  for (Panel* panel : panels) {
    if (!panel->orderKnown) panel->TakeWidgets();
  }
}

bool Drawing::IsOver(const Widget& a, const Widget& b) {
  const Ref<Panel> onA = a.GetPanel(), onB = b.GetPanel();
  // A widget without a panel lies over nothing, and one with a panel lies over one without.
  if (!onA || !onB) return bool(onA);
  if (onA->Depth() != onB->Depth()) return onA->Depth() > onB->Depth();
  // What comes later in the tree is drawn later and so lies on top, which is why the arguments are
  // swapped.
  if (onA != onB) return ComesBefore(onB->GetObject(), onA->GetObject());
  if (a.Depth() != b.Depth()) return a.Depth() > b.Depth();
  return ComesBefore(b.GetObject(), a.GetObject());
}

std::vector<Ref<Component>> Drawing::Order(const Camera& camera) {
  Prepare();
  for (const auto& view : views) {
    // Compared by address; a camera that has no view here gets an empty list.
    if (&view->GetCamera() == &camera) return view->Order();
  }
  return {};
}

void Drawing::Prepare() {
  Arrange();
  if (!clipsKnown) {
    clipsKnown = true;
    for (Panel* panel : panels) panel->RefreshClip();
  }
  const auto refresh = [this] {
    for (Panel* panel : panels) panel->RefreshContent();
  };
  if (Service<PictureLibrary>().WithoutWaiting(refresh)) {
    for (Panel* panel : panels) {
      for (Widget* widget : panel->widgets) {
        // Images that have no page yet are marked as changed, so that the second refresh, made
        // outside WithoutWaiting, builds them again. The list of widgets may hold null entries.
        if (widget && widget->image && !widget->image->list.page) widget->Changed();
      }
    }
    refresh();
  }
  // Must come before SetQueues, which gives a panel to the first view that draws it.
  SortViews();
  const bool queuesChanged = SetQueues();
  for (const auto& view : views) view->Refresh(panels, drawables, queuesChanged);
}

/// Counts on through the panels of each camera, and tells those who follow a batch.
bool Drawing::SetQueues() {
  bool changed = false;
  followedBatches.clear();
  for (const auto& view : views) {
    // Each camera starts at 3000 again. Panels with two batches, then one batch fixed at 3100,
    // then one more batch get 3000, 3001, 3100 and 3002: a fixed queue uses up no number.
    int next = kFirstQueue;
    for (Panel* panel : panels) {
      // A panel seen by several cameras is counted once, under the first. Otherwise a later camera
      // would overwrite its queues, and they would seem changed in every frame.
      if (FirstCameraOf(*panel) != &view->GetCamera()) continue;
      for (const auto& batch : panel->batches) {
        const int queue = panel->fixedQueue ? *panel->fixedQueue : next++;
        changed |= batch->queue != queue;
        batch->queue = queue;
        if (!batch->queueSet.IsEmpty()) followedBatches.emplace_back(batch.get());
      }
    }
  }
  // Raised after the walk, when all queues are set, because a follower may change panels or
  // batches. A batch that has gone by then is skipped.
  for (const Ref<DrawBatch>& batch : followedBatches) {
    if (batch) batch->queueSet.Raise();
  }
  return changed;
}

const Camera* Drawing::FirstCameraOf(const Panel& panel) const {
  const int layer = panel.GetObject().RenderLayer();
  for (const auto& view : views) {
    if (view->GetCamera().Draws(layer)) return &view->GetCamera();
  }
  return nullptr;
}

void Drawing::PrepareForFollowers() {
  followed = true;
  Prepare();
}

// --- The screen

void Drawing::Draw() {
  Window& window = Service<Window>();
  if (!window.IsShown() || window.minimised) {
    if (followed) Prepare();  // those who follow a batch still hear of it
    // Once no followed batch is left, a hidden window costs no more work until PrepareForFollowers
    // is called again.
    followed = followed && !followedBatches.empty();
    return;
  }
  if (Paint()) SDL_RenderPresent(window.Renderer());
}

bool Drawing::Paint() {
  SDL_Renderer* renderer = Service<Window>().Renderer();
  if (!renderer) return false;
  if (!painter) painter = std::make_unique<Painter>(*renderer);
  Prepare();
  // All views need their strips before painting starts, because a blur paints the views before it
  // once more.
  for (const auto& view : views) view->MakeStrips();
  painter->Paint(views);
  return true;
}

size_t Drawing::BytesUploaded() const { return painter ? painter->BytesUploaded() : 0; }

// Paints but does not present, so the pixels are read while they are still in the renderer's
// target.
std::string Drawing::Picture() { return Paint() ? painter->ReadPng() : std::string(); }

std::string Drawing::PictureOf(const Camera& camera) {
  // The camera is asked first, so nothing is painted for one that draws to the window.
  return camera.IsIntoPicture() && Paint() ? painter->ReadPng(camera.Target().get())
                                           : std::string();
}

}  // namespace engine
