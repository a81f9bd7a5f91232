#pragma once
#include <SDL_render.h>

#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Drawable3D.h"
#include "engine/draw/cameras/Lens.h"

namespace engine {

class Camera;
class Drawable3D;
class Panel;
class Widget;

/// What one camera sees, as triangles in pixels from back to front. Panels that stand still keep
/// theirs; things of the scene are asked anew at each drawing and take their places in between.
class CameraView {
 public:
  explicit CameraView(Camera& camera) : camera(camera) {}

  /// Triangles of one texture: every four corners are a quad.
  struct Strip {
    const std::vector<SDL_Vertex>* corners = nullptr;
    size_t first = 0, end = 0;
    Page* page = nullptr;
    Widget* blursBehind = nullptr;  // shows what lies behind it instead of a page
  };

  /// `queuesChanged`: batches have other queues than at the last time.
  void Refresh(std::span<Panel* const> panels, std::span<Drawable3D* const> drawables,
               bool queuesChanged);

  /// The panel leaves, and another may soon stand at its address.
  void Forget(const Panel& panel);

  /// Makes the triangles anew where anything has changed or things of the scene are seen.
  void MakeStrips();

  Camera& GetCamera() const { return camera; }
  const Lens& GetLens() const { return lens; }
  const std::vector<Strip>& Strips() const { return strips; }
  /// Widgets and things of the scene, from back to front.
  std::vector<Ref<Component>> Order() const;

 private:
  /// One widget's corners within its panel's.
  struct Entry {
    Widget* widget = nullptr;
    size_t first = 0, end = 0;
    float z = 0;  // in the world
  };
  struct PanelImage {
    Panel* panel = nullptr;
    int version = -1;
    std::vector<SDL_Vertex> corners;
    std::vector<Entry> entries;
  };
  /// A batch in its place among those of all panels.
  struct Slot {
    int queue = 0;
    const PanelImage* image = nullptr;
    size_t first = 0, end = 0;  // entries
  };
  /// A place before an entry of a slot. Things of the scene in one place go by queue, then the
  /// farther first.
  struct Place {
    size_t slot = 0, entry = 0;
    int queue = 0;
    float distance = 0;
    size_t index = 0;  // the older first where all else is equal
    Drawable3D* drawable = nullptr;
  };

  bool RefreshPanels(std::span<Panel* const> panels);
  void Project(PanelImage& image);
  std::span<const SceneList::Corner> InFront(std::span<const SceneList::Corner> corners);
  static void ShowWindow(PanelImage& image, size_t first);
  void OrderBatches();
  void PlaceDrawables(std::span<Drawable3D* const> drawables);
  Place FindPlace(Drawable3D& drawable) const;
  void AddEntries(const PanelImage& image, size_t first, size_t end);
  void AddDrawable(Drawable3D& drawable);
  template <class Entries, class Thing>
  void Walk(Entries onEntries, Thing onDrawable) const;

  Camera& camera;
  Lens lens;
  std::vector<std::unique_ptr<PanelImage>> images;
  std::vector<Slot> slots;
  std::vector<Place> places;
  std::vector<Strip> strips;
  bool stripsKnown = false;
  SceneList scene;
  std::vector<SceneList::Corner> cut;
  std::vector<SDL_Vertex> sceneCorners;
  std::vector<std::shared_ptr<Page>> scenePages;  // kept until the next drawing
};

}  // namespace engine
