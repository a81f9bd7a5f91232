/*
 * Moves and scales the war map's picture in answer to fingers, wheel and double click, and centres
 * it on a city on request. There are two resting scales, the whole map and full size, and each
 * zoom runs from one to the other. `isZooming` keeps drags and further zooms out while a zoom
 * runs, and `finding` blocks the player's zooms until a find has arrived.
 */
#include "features/state_war/map/stateWarMapControl.h"

#include "engine/input/Input.h"
#include "engine/input/WheelEvents.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Widget.h"
#include "features/state_war/model/MapScenery.h"

namespace game {

void stateWarMapControl::Created() {
  Object& map = GetObject();
  size = Get<Widget>()->Size();
  currentScale = minScale = WholeMapScale(size);
  map.SetScale({minScale, minScale, 1});
  TakeGestures(map);
  On(PointerEvents::Of(map).doubleClick, [this] { MapZoomIn(!Zoom()); });
  On(WheelEvents::Of(map).turned, [this](float notches) { MapZoomIn(notches < 0); });
}

// The map and the cities on it share one set of fingers, so a pinch also works with one finger on
// a city and the other on open land.
void stateWarMapControl::TakeGestures(Object& touchable) {
  PointerEvents& events = PointerEvents::Of(touchable);
  On(events.press, [this](bool down) {
    const Touch& touch = Service<Input>().CurrentTouch();
    if (down) fingers[touch.id] = touch.position;
    if (!down) fingers.erase(touch.id);
  });
  On(events.drag, [this](Vector2 way) {
    const Touch& touch = Service<Input>().CurrentTouch();
    fingers[touch.id] = touch.position;
    fingers.size() < 2 ? DragMapDelegate(way) : Pinch();
  });
}

void stateWarMapControl::DragMapDelegate(Vector2 way) {
  if (isZooming) return;
  GetObject().SetPosition(ModifyPositionOver(Vector2(GetObject().Position()) + way));
}

void stateWarMapControl::Pinch() {
  const float spread = glm::distance(fingers.begin()->second, std::next(fingers.begin())->second);
  // The exchange stores the new spread and yields the old one. From 120 to 100 the fingers close,
  // which passes true and shrinks the map.
  MapZoomIn(std::exchange(lastSpread, spread) > spread);
}

Vector3 stateWarMapControl::ModifyPositionOver(Vector2 wanted) const {
  return {ClampMap(wanted, size * currentScale), 0};
}

/// A zoom during a find would replace its move, and the find would never end.
void stateWarMapControl::MapZoomIn(bool isZoomIn) {
  if (!finding) ZoomTo(isZoomIn ? minScale : maxScale);
}

void stateWarMapControl::ZoomTo(float scale) {
  if (isZooming || scale == currentScale) return;
  isZooming = true;
  const auto rest = [this, scale] {
    isZooming = false;
    // Changed only when the zoom ends. Clamping uses this scale, which is why drags wait until
    // then.
    currentScale = scale;
    GetObject().SetScale({scale, scale, 1});
  };
  // The picture returns to the centre as it grows or shrinks, so no edge can come into sight at
  // either scale.
  Tween::Move(GetObject(), {}, {.seconds = zoomSpeed});
  Tween::Grow(GetObject(), {scale, scale, 1}, {.seconds = zoomSpeed, .finished = rest});
}

void stateWarMapControl::FindCity(int city, Vector2 at) {
  if (!std::exchange(finding, true)) moveFind(city, at);
}

void stateWarMapControl::moveFind(int city, Vector2 at) {
  constexpr float kRestAfterZoom = 0.2f;
  // Centring needs full size. If a zoom is already running, `ZoomTo` does nothing, and this method
  // calls itself again after 0.5 seconds until the scale is right.
  if (isZooming || currentScale < maxScale) {
    ZoomTo(maxScale);
    After(zoomSpeed + kRestAfterZoom, [=, this] { moveFind(city, at); });
    return;
  }
  const auto arrive = [this, city] {
    finding = false;
    if (findOver) findOver(city);
  };
  // The map moves opposite to the city: one at (300, -100) wants the map at (-300, 100), as far as
  // the edges allow.
  const Vector3 target = ModifyPositionOver(-at);
  if (SamePoint(target, GetObject().Position())) return arrive();
  Tween::Move(GetObject(), target, {.seconds = findSpeed, .finished = arrive});
}

}  // namespace game
