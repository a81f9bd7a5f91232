#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/pictures/Look.h"
#include "engine/draw/pictures/Page.h"
#include "engine/objects/Component.h"

namespace engine {

class Camera;
class Picture;
class Widget;

/// The quads of something in the scene, in world space: four corners each, in turn around the quad.
/// A triangle repeats its last corner.
struct SceneList {
  struct Corner {
    Vector3 at;
    Vector2 uv;  // 0 to 1 over the page, v upwards
    uint8_t r, g, b, a;
  };
  /// Corners from the end of the part before it up to `end`, all from one page.
  struct Part {
    std::shared_ptr<Page> page;
    size_t end = 0;
  };
  std::vector<Corner> corners;
  std::vector<Part> parts;
  bool isRehearsal = false;  // nothing is shown; only the pictures are to be made

  /// Returns where the pixels of a picture lie. In a rehearsal it only orders them, and the page is
  /// null.
  PagePlace PlaceOf(const Picture& picture, float scale, const Look& look) const;

  /// The quads added from now on are from this page.
  void Use(const std::shared_ptr<Page>& page) {
    if (!parts.empty() && parts.back().page == page) return;
    parts.push_back({page, corners.size()});
  }
  void Quad(const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    corners.insert(corners.end(), {a, b, c, d});
    parts.back().end = corners.size();
  }
  void Triangle(const Corner& a, const Corner& b, const Corner& c) { Quad(a, b, c, c); }
};

/// Anything but a widget that is seen in the scene: a puppet, particles, a flat shape. It takes its
/// place among the widgets by its queue, by the widget that it follows, or by how near it is.
class Drawable3D : public Component {
 public:
  /// Drawn right before the first batch of widgets with the same or a greater queue. Without one:
  /// below the UI root right before the first widget that lies nearer, elsewhere with queue 3000.
  /// Equal ones: the farther first.
  virtual std::optional<int> Queue() const { return queue; }
  virtual void SetQueue(std::optional<int> value) { queue = value; }

  /// Stays right above a widget from now on, wherever that one is drawn. An empty reference ends
  /// that.
  void Follow(Ref<Widget> widget) { followed = widget; }
  Ref<Widget> Followed() const { return followed; }

  /// Has its drawings turned into pixels, in the size in which the camera would show them.
  void MakePictures(const Camera& camera) {
    SceneList unseen{.isRehearsal = true};
    Build(unseen, camera);
  }

 protected:
  /// Adds what `camera` sees of it; called at each drawing while it is on and active. The alpha of
  /// the objects above is multiplied in afterwards.
  virtual void Build(SceneList& out, const Camera& camera) = 0;

  void Enabled() override;
  void Disabled() override;

 private:
  friend class CameraView;
  std::optional<int> queue;
  Ref<Widget> followed;
};

}  // namespace engine
