/*
 * Works out what one camera draws, from back to front, as strips of corners that share a texture.
 * `Refresh` projects changed panels into pixels, groups their widgets into slots sorted by queue,
 * and finds each drawable's place among them; `MakeStrips` then walks slots and places together
 * and joins neighbours where it can. Places refer to slots by index, and slots and strips point
 * into the panel images, so a change in an earlier step makes the later ones due again. `Order`
 * takes the same walk and only lists what it meets.
 */
#include "engine/draw/cameras/CameraView.h"

#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/draw/pictures/PictureLibrary.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetImage.h"

namespace engine {
namespace {

/// The renderer refuses triangles that reach beyond their texture by the smallest rounding.
SDL_Vertex ToVertex(const Lens& lens, const SceneList::Corner& corner) {
  // Corners count v from the bottom and textures from the top, so 0.25 becomes 0.75.
  return {lens.ToPixels(corner.at),
          {corner.r, corner.g, corner.b, corner.a},
          {std::clamp(corner.uv.x, 0.0f, 1.0f), std::clamp(1 - corner.uv.y, 0.0f, 1.0f)}};
}

/// Returns how far letters are moved to lie on whole pixels. It is 0 while they are turned or
/// scaled.
SDL_FPoint WayToWholePixels(const Lens& lens, const Object& object, const DrawList& list) {
  const Matrix& world = object.World();
  if (std::abs(world[0][0] - 1) > 1e-4f || std::abs(world[1][1] - 1) > 1e-4f) return {0, 0};
  // The first corner speaks for the whole list, which moves as one and keeps its shape: at 10.3 it
  // goes back by 0.3, at 10.6 on by 0.4.
  const SDL_FPoint at = lens.ToPixels(Vector3(world * glm::vec4(list.corners[0].at, 0, 1)));
  return {std::round(at.x) - at.x, std::round(at.y) - at.y};
}

}  // namespace

void CameraView::Refresh(std::span<Panel* const> panels, std::span<Drawable3D* const> drawables,
                         bool queuesChanged) {
  const Lens now(camera);
  if (!(now == lens)) {
    lens = now;
    // Projected corners hold pixels of the old lens, so every panel has to be projected again.
    for (auto& image : images) image->version = -1;
  }
  // `RefreshPanels` stands first because `||` would skip it whenever the queues have changed.
  const bool changed = RefreshPanels(panels) || queuesChanged;
  if (changed) OrderBatches();
  // These are still the places of the last call. Asking here as well as after placing makes strips
  // go away with the last drawable. They are kept only if no panel changed and there are no
  // drawables before or after.
  if (changed || !places.empty()) stripsKnown = false;
  PlaceDrawables(drawables);
  if (!places.empty()) stripsKnown = false;
}

// --- Panels

void CameraView::Forget(const Panel& panel) {
  for (auto& image : images) {
    if (image->panel == &panel) image->version = -1;
  }
}

bool CameraView::RefreshPanels(std::span<Panel* const> panels) {
  bool changed = images.size() != panels.size();
  for (size_t i = 0; i < panels.size(); ++i) {
    if (i < images.size() && images[i]->panel == panels[i]) continue;
    changed = true;
    // Images before `i` are settled already. With images A, B, C and panels A, C, the search finds
    // C, the swap gives A, C, B, and the resizing below drops B. Swapping keeps what C has
    // projected.
    const auto known =
        std::find_if(images.begin() + ptrdiff_t(std::min(i, images.size())), images.end(),
                     [&](const auto& image) { return image->panel == panels[i]; });
    if (known != images.end()) {
      std::swap(images[i], *known);
    } else {
      images.insert(images.begin() + ptrdiff_t(i), std::make_unique<PanelImage>());
      images[i]->panel = panels[i];
    }
  }
  images.resize(panels.size());
  for (auto& image : images) {
    if (image->version == image->panel->contentVersion) continue;
    Project(*image);
    changed = true;
  }
  return changed;
}

void CameraView::Project(PanelImage& image) {
  image.version = image.panel->contentVersion;
  image.corners.clear();
  image.entries.clear();
  for (Widget* widget : image.panel->widgets) {
    // Widgets without corners get no entry. One that is cut away by the near plane still gets an
    // entry with an empty range, so a drawable that follows it finds its place.
    if (!widget || !widget->image || widget->image->corners.empty()) continue;
    const Object& object = widget->GetObject();
    if (!camera.Draws(object.RenderLayer())) continue;
    const size_t first = image.corners.size();
    for (const SceneList::Corner& corner : InFront(widget->image->corners)) {
      image.corners.push_back(ToVertex(lens, corner));
    }
    image.entries.push_back({widget, first, image.corners.size(), object.WorldPosition().z});
    if (widget->image->list.blursBehind) ShowWindow(image, first);
    if (widget->image->list.onWholePixels) {
      const SDL_FPoint way = WayToWholePixels(lens, object, widget->image->list);
      for (size_t i = first; i < image.corners.size(); ++i) {
        image.corners[i].position.x += way.x;
        image.corners[i].position.y += way.y;
      }
    }
  }
}

/// Corners of a blurring widget show the window's picture where they stand, and end where it ends.
void CameraView::ShowWindow(PanelImage& image, size_t first) {
  const auto width = float(Service<Window>().Width()), height = float(Service<Window>().Height());
  for (size_t i = first; i < image.corners.size(); ++i) {
    SDL_Vertex& corner = image.corners[i];
    // In a window 1136 wide, a corner at 1200 moves to 1136 and gets u = 1. This replaces the
    // texture place that `ToVertex` has set.
    corner.position.x = std::clamp(corner.position.x, 0.0f, width);
    corner.position.y = std::clamp(corner.position.y, 0.0f, height);
    corner.tex_coord = {corner.position.x / width, corner.position.y / height};
  }
}

/// What lies before the near plane; an orthographic camera sees widgets wherever they are.
std::span<const SceneList::Corner> CameraView::InFront(std::span<const SceneList::Corner> corners) {
  if (!lens.perspective) return corners;
  const ClipPlane near = lens.NearPlane();
  // The result lies in this shared buffer and holds until the next call, so callers copy it at
  // once.
  cut.clear();
  for (size_t i = 0; i + 3 < corners.size(); i += 4) {
    AddClipped(corners.subspan(i).first<4>(), {&near, 1}, cut);
  }
  return cut;
}

void CameraView::OrderBatches() {
  slots.clear();
  for (const auto& image : images) {
    for (size_t i = 0; i < image->entries.size(); ++i) {
      const int batch = image->entries[i].widget->image->batch;
      const int queue = image->panel->batches[size_t(batch)]->Queue();
      // A slot is an unbroken run of one batch in one panel: batches 0, 0, 1, 0 make three slots,
      // of two, one and one entries.
      const bool goesOn = i > 0 && image->entries[i - 1].widget->image->batch == batch;
      if (!goesOn) slots.push_back({queue, image.get(), i, i});
      slots.back().end = i + 1;
    }
  }
  // They are mostly in order already, and a stable sort takes from the heap.
  if (!std::ranges::is_sorted(slots, {}, &Slot::queue))
    std::ranges::stable_sort(slots, {}, &Slot::queue);
}

// --- Things of the scene

void CameraView::PlaceDrawables(std::span<Drawable3D* const> drawables) {
  places.clear();
  for (Drawable3D* drawable : drawables) {
    if (!camera.Draws(drawable->GetObject().RenderLayer())) continue;
    places.push_back(FindPlace(*drawable));
    // The running number settles ties, since this sort alone may exchange equal places.
    places.back().index = places.size();
  }
  std::ranges::sort(places, [](const Place& a, const Place& b) {
    // Slot and entry come first because `Walk` goes through the places only once. Within one spot
    // the lower queue is drawn first, then the farther drawable.
    return std::tuple(a.slot, a.entry, a.queue, -a.distance, a.index) <
           std::tuple(b.slot, b.entry, b.queue, -b.distance, b.index);
  });
}

CameraView::Place CameraView::FindPlace(Drawable3D& drawable) const {
  const Object& object = drawable.GetObject();
  // One slot past the last means that it is drawn over all panels, unless a rule below finds an
  // earlier place.
  Place place{slots.size(), 0, 0, lens.Distance(object.WorldPosition()), 0, &drawable};
  // A drawable that follows a widget comes right after it. If the widget has no entry in this
  // view, the rules below decide instead.
  if (const Ref<Widget> widget = drawable.Followed()) {
    for (size_t s = 0; s < slots.size(); ++s) {
      if (slots[s].image->panel != widget->panel) continue;
      for (size_t e = slots[s].first; e < slots[s].end; ++e) {
        if (slots[s].image->entries[e].widget != widget.Get()) continue;
        place.slot = s;
        // An entry number means "before this one", hence the one after the widget.
        place.entry = e + 1;
        return place;
      }
    }
  }
  const std::optional<int> queue = drawable.Queue();
  if (!queue && object.IsBelow(Engine::Get().UiRoot())) {
    const float z = object.WorldPosition().z;
    for (size_t s = 0; s < slots.size(); ++s) {
      for (size_t e = slots[s].first; e < slots[s].end; ++e) {
        // It goes before the first entry with a smaller z: among entries at 5, 5 and 2, a drawable
        // at 3 comes before the third. Entries at its own z are passed, so it covers them.
        if (slots[s].image->entries[e].z >= z) continue;
        place.slot = s;
        place.entry = e;
        return place;
      }
    }
    return place;
  }
  place.queue = queue.value_or(Drawing::kFirstQueue);
  // This is the first slot whose queue is not lower, so a drawable lies under panels of its own
  // queue. With slots at 10, 10 and 20, queue 10 gives slot 0 and queue 15 gives slot 2.
  place.slot =
      size_t(std::ranges::lower_bound(slots, place.queue, {}, &Slot::queue) - slots.begin());
  if (place.slot < slots.size()) place.entry = slots[place.slot].first;
  return place;
}

// --- From back to front

template <class Entries, class Thing>
void CameraView::Walk(Entries onEntries, Thing onDrawable) const {
  auto next = places.begin();
  for (size_t s = 0; s < slots.size(); ++s) {
    const Slot& slot = slots[s];
    size_t from = slot.first;
    for (; next != places.end() && next->slot == s; ++next) {
      // A drawable at entry 2 of a slot from 0 to 4 splits it into 0 to 2, the drawable, and 2 to
      // 4. Several at one entry cause no empty range between them.
      if (next->entry > from) onEntries(*slot.image, from, next->entry);
      from = std::max(from, next->entry);
      onDrawable(*next->drawable);
    }
    if (from < slot.end) onEntries(*slot.image, from, slot.end);
  }
  // What is left has the slot past the last and is drawn over everything.
  for (; next != places.end(); ++next) onDrawable(*next->drawable);
}

void CameraView::MakeStrips() {
  if (stripsKnown) return;
  stripsKnown = true;
  const auto make = [this] {
    // Clearing first lets this run more than once and still give each strip once.
    strips.clear();
    sceneCorners.clear();
    scenePages.clear();
    Walk([this](const PanelImage& image, size_t first,
                size_t end) { AddEntries(image, first, end); },
         [this](Drawable3D& drawable) { AddDrawable(drawable); });
  };
  if (Service<PictureLibrary>().WithoutWaiting(make)) make();
}

void CameraView::AddEntries(const PanelImage& image, size_t first, size_t end) {
  for (size_t i = first; i < end; ++i) {
    const Entry& entry = image.entries[i];
    const DrawList& list = entry.widget->image->list;
    if (!strips.empty() && !list.blursBehind) {
      Strip& last = strips.back();
      // Two entries join only if their corners follow on in the same list and use the same page: 0
      // to 4 and 4 to 12 become 0 to 12. A blurring widget keeps a strip to itself, which names
      // the widget, and nothing is added to it.
      if (last.corners == &image.corners && last.end == entry.first && !last.blursBehind &&
          last.page == list.page.get()) {
        last.end = entry.end;
        continue;
      }
    }
    strips.push_back({&image.corners, entry.first, entry.end, list.page.get(),
                      list.blursBehind ? entry.widget : nullptr});
  }
}

void CameraView::AddDrawable(Drawable3D& drawable) {
  const float alpha = std::clamp(drawable.GetObject().AlphaInTree(), 0.0f, 1.0f);
  if (alpha <= 0) return;
  scene.corners.clear();
  scene.parts.clear();
  Guarded([&] { drawable.Build(scene, camera); }, [&] { return drawable.Describe(); });
  for (SceneList::Corner& corner : scene.corners) {
    // Colours are multiplied by their opacity here, and the 0.5 rounds them. Red 200 with alpha
    // 128 in a tree at 0.5 becomes red 50 with alpha 64.
    const float opaque = float(corner.a) / 255 * alpha;
    for (uint8_t* part : {&corner.r, &corner.g, &corner.b}) {
      *part = uint8_t(float(*part) * opaque + 0.5f);
    }
    corner.a = uint8_t(opaque * 255 + 0.5f);
  }
  size_t at = 0;
  for (const SceneList::Part& part : scene.parts) {
    const size_t first = sceneCorners.size();
    const auto corners =
        std::span<const SceneList::Corner>(scene.corners).subspan(at, part.end - at);
    // This moves on before anything is skipped, so the next part still starts at its own corners.
    at = part.end;
    for (const SceneList::Corner& corner : InFront(corners)) {
      sceneCorners.push_back(ToVertex(lens, corner));
    }
    if (sceneCorners.size() == first || !part.page) continue;
    // Strips hold bare pointers to pages; this list keeps those of the scene alive as long as the
    // strips are in use.
    if (scenePages.empty() || scenePages.back() != part.page) scenePages.push_back(part.page);
    if (!strips.empty() && strips.back().corners == &sceneCorners && strips.back().end == first &&
        strips.back().page == part.page.get()) {
      strips.back().end = sceneCorners.size();
    } else {
      // The strip points to the list and counts by index, so `sceneCorners` may still grow and
      // move its contents.
      strips.push_back({&sceneCorners, first, sceneCorners.size(), part.page.get(), nullptr});
    }
  }
}

std::vector<Ref<Component>> CameraView::Order() const {
  std::vector<Ref<Component>> all;
  // Fully transparent drawables are listed too, although `AddDrawable` makes no strip for them.
  Walk(
      [&](const PanelImage& image, size_t first, size_t end) {
        for (size_t i = first; i < end; ++i) all.emplace_back(image.entries[i].widget);
      },
      [&](Drawable3D& drawable) { all.emplace_back(&drawable); });
  return all;
}

}  // namespace engine
