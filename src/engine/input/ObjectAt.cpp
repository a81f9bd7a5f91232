#include "engine/draw/Drawing.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/WheelEvents.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace engine {
namespace {

/// The cameras that show a point of the window, the last drawn first.
std::vector<Ref<Camera>> CamerasAt(Vector2 point) {
  std::vector<Ref<Camera>> cameras = Service<Drawing>().Cameras();
  std::erase_if(cameras, [&](const Ref<Camera>& one) { return !one || !one->IsInPart(point); });
  std::ranges::reverse(cameras);
  return cameras;
}

/// Returns whether the clipping regions around an object leave a point of it to be seen.
bool IsSeen(const Object& object, Vector3 world) {
  const Ref<Panel> panel = object.Nearest<Panel>();
  return !panel || panel->Shows(world);
}

/// The places of an object and of those above it among their siblings, from the top.
std::vector<int> PlaceInTree(const Object& object) {
  std::vector<int> place;
  for (Ref<Object> at = object.Parent(); at; at = at->Parent()) place.push_back(at->SiblingIndex());
  std::ranges::reverse(place);
  place.push_back(object.SiblingIndex());
  return place;
}

/// A box lies where the first widget on or below its object is drawn. One without any counts as a
/// widget of depth 0.
bool IsOver(const Object& a, const Object& b) {
  const Ref<Widget> onA = a.FirstBelow<Widget>(), onB = b.FirstBelow<Widget>();
  if (onA && onB && onA != onB) return Service<Drawing>().IsOver(*onA, *onB);
  const auto depths = [](const Object& object, const Ref<Widget>& widget) {
    const Ref<Panel> panel = object.Nearest<Panel>();
    return std::pair(panel ? panel->Depth() : 0, widget ? widget->Depth() : 0);
  };
  const auto depthsA = depths(a, onA), depthsB = depths(b, onB);
  return depthsA != depthsB ? depthsA > depthsB : PlaceInTree(a) > PlaceInTree(b);
}

}  // namespace

Ref<Object> Input::ObjectAt(Vector2 windowPoint, Vector3* hit) const {
  for (const Ref<Camera>& camera : CamerasAt(windowPoint)) {
    const Ray ray = camera->RayThrough(windowPoint);
    Ref<Object> top;
    for (const TapBox* box : boxes) {
      const Object& object = box->GetObject();
      if (!box->IsAlive() || !object.IsAlive() || !camera->Draws(object.RenderLayer())) continue;
      const auto where = box->MeetsRay(ray);
      if (!where || !IsSeen(object, *where)) continue;
      if (top && !IsOver(object, *top)) continue;
      top = box->GetObject();
      if (hit) *hit = *where;
    }
    if (top) return top;
  }
  return {};
}

/// The foremost list that shows the point and has somewhere to go. The gaps between its rows count,
/// but not what a dialog covers.
void Input::Scroll(Vector2 at, float notches) const {
  const auto depthOf = [](const Object& object) {
    const Ref<Panel> panel = object.Nearest<Panel>();
    return panel ? panel->Depth() : 0;
  };
  const Ref<Object> touched = ObjectAt(at);
  Ref<ScrollView> front;
  for (const Ref<ScrollView>& view : Engine::Get().UiRoot().Below<ScrollView>()) {
    const Object& list = view->GetObject();
    const auto point = PointOn(list, at);
    if (!point || !IsSeen(list, *point) || !view->TakesWheel()) continue;
    if (touched && !touched->IsBelow(list) && depthOf(*touched) > depthOf(list)) continue;
    if (!front || depthOf(list) >= depthOf(front->GetObject())) front = view;
  }
  if (front) return front->Wheel(notches);
  if (const Ref<WheelEvents> taker = touched ? touched->Nearest<WheelEvents>() : nullptr) {
    taker->turned.Raise(notches);
  }
}

std::optional<Vector2> Input::WritingPlace() const {
  if (!selected) return {};
  for (const Ref<Component>& one : selected->Components()) {
    const auto* writer = dynamic_cast<const TextListener*>(one.Get());
    if (!writer) continue;
    for (const Ref<Camera>& camera : Service<Drawing>().Cameras()) {
      if (camera->Draws(selected->RenderLayer())) {
        return Vector2(camera->ToScreen(writer->WritingPlace()));
      }
    }
  }
  return {};
}

std::optional<Vector3> Input::PointOn(const Object& object, Vector2 windowPoint) {
  for (const Ref<Camera>& camera : CamerasAt(windowPoint)) {
    if (!camera->Draws(object.RenderLayer())) continue;
    return camera->RayThrough(windowPoint).MeetsPlane(object.WorldPosition(), object.Forward());
  }
  return {};
}

}  // namespace engine
