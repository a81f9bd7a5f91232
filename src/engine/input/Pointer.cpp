#include "engine/input/Pointer.h"

#include "engine/draw/cameras/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Widget.h"

namespace engine {

bool PointerEvents::TakesDrags() const {
  return onDrag || !drag.IsEmpty() || !dragStarted.IsEmpty() || !dragFinished.IsEmpty();
}

void TapBox::DescribeFields(Fields& fields) {
  fields.Add("center", &TapBox::center).Add("followsWidget", &TapBox::followsWidget);
  fields.Put({"size",
              [](Component& at, std::string_view text, const FieldPlace& place) {
                auto& box = static_cast<TapBox&>(at);
                box.followsWidget = false;
                return ReadField(text, place, box.size);
              },
              [](const Component& from, Component& to, const CopyMap&) {
                static_cast<TapBox&>(to).size = static_cast<const TapBox&>(from).size;
              }});
}

void TapBox::Enabled() { Service<Input>().boxes.push_back(this); }
void TapBox::Disabled() { Service<Input>().Leave(*this); }

void TapBox::SetArea(Vector2 newSize, Vector2 newCenter) {
  followsWidget = false;
  size = newSize;
  center = newCenter;
}

Rect TapBox::LocalRect() const {
  if (followsWidget) {
    if (const Ref<Widget> widget = Get<Widget>()) return widget->LocalRect();
  }
  return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
}

std::optional<Vector3> TapBox::MeetsRay(const Ray& ray) const {
  const Object& object = GetObject();
  const Vector3 scale = object.WorldScale();
  if (scale.x == 0 || scale.y == 0) return {};
  const auto hit = ray.MeetsPlane(object.WorldPosition(), object.Forward());
  if (!hit) return {};
  const Vector2 point = Vector2(object.ToLocal(*hit)) * effectScale + effectOffset;
  const Rect rect = LocalRect();
  const bool inside = point.x >= rect.x && point.x <= rect.x + rect.width && point.y >= rect.y &&
                      point.y <= rect.y + rect.height;
  return inside ? hit : std::nullopt;
}

}  // namespace engine
