#pragma once
#include <functional>
#include <map>

#include "engine/objects/Object.h"

namespace game {

using namespace engine;

/// Lets the player drag the war map and switch between all of it and its full size, and brings a
/// city into the middle. It stands on the map's picture.
class stateWarMapControl final : public Component {
 public:
  static constexpr float zoomSpeed = 0.3f, findSpeed = 0.3f;  // seconds
  static constexpr float maxScale = 1;

  /// Called with the city when a find has arrived.
  std::function<void(int city)> findOver;

  /// Returns whether the whole map is in sight.
  bool Zoom() const { return GetObject().Scale().x <= minScale; }
  /// Shrinks to the whole map, or grows to full size. Ignored while the map zooms or finds.
  void MapZoomIn(bool isZoomIn);
  /// Grows the map and centres it on a point of it. Ignored while another find is under way.
  void FindCity(int city, Vector2 at);
  /// Has fingers that begin on something on the map drag and pinch the map.
  void TakeGestures(Object& touchable);

 private:
  void Created() override;
  void DragMapDelegate(Vector2 way);
  void Pinch();
  void ZoomTo(float scale);
  void moveFind(int city, Vector2 at);
  Vector3 ModifyPositionOver(Vector2 wanted) const;

  Vector2 size{1};
  float minScale = maxScale, currentScale = maxScale;
  bool isZooming = false, finding = false;
  std::map<int, Vector2> fingers;  // those that are down, by their id
  float lastSpread = 0;            // of the two fingers, when one last moved
};

}  // namespace game
