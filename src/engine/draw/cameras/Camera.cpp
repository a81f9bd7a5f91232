/*
 * Converts between the world and the pixels of a window or picture, for cameras with and without
 * perspective. `Area` settles which rectangle is filled, and `PixelsPerUnit` derives the scale
 * from its height; `ToScreen`, `ToWorld` and `Lens` all build on these two, so they agree with
 * each other. Screen points count upwards from the bottom, and `Lens` turns them over for drawing.
 */
#include "engine/draw/cameras/Camera.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Lens.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Engine.h"

namespace engine {

std::optional<Vector3> Ray::MeetsPlane(Vector3 pointOnPlane, Vector3 normal) const {
  const float speed = glm::dot(direction, normal);
  // A ray beside the plane would lead to a division by almost zero.
  if (std::abs(speed) < 1e-6f) return {};
  const float way = glm::dot(pointOnPlane - from, normal) / speed;
  if (way < 0) return {};
  return from + direction * way;
}

void Camera::DescribeFields(Fields& fields) {
  fields.Add("order", &Camera::order)
      .Add("layers", &Camera::layers)
      .Add("part", &Camera::part)
      .Add("halfHeight", &Camera::halfHeight)
      .Add("viewAngle", &Camera::viewAngle)
      .Add("near", &Camera::nearPlane)
      .Put({"clear",
            [](Component& at, std::string_view text, const FieldPlace& place) {
              // The colour is set before it is read into, since a camera without one has nothing
              // to fill. The copying below takes over the absence of a colour too.
              return ReadField(text, place, static_cast<Camera&>(at).clearColor.emplace());
            },
            [](const Component& from, Component& to, const CopyMap&) {
              static_cast<Camera&>(to).clearColor = static_cast<const Camera&>(from).clearColor;
            }});
}

void Camera::Enabled() { Service<Drawing>().Add(*this); }
void Camera::Disabled() { Service<Drawing>().Remove(*this); }

std::shared_ptr<const Picture> Camera::DrawIntoPicture(int width, int height) {
  target = std::make_shared<Page>(width, height);
  target->isTarget = true;
  return Picture::FromPage(target, Vector2(width, height));
}

Rect Camera::Area() const {
  if (target) return {0, 0, float(target->width), float(target->height)};
  if (part.width > 0) return part;
  const Window& window = Service<Window>();
  return {0, 0, float(window.Width()), float(window.Height())};
}

bool Camera::IsInPart(Vector2 screen) const {
  if (target) return false;
  const Rect area = Area();
  // The far edges are left out, so two parts side by side never both claim a point on their
  // border.
  return screen.x >= area.x && screen.y >= area.y && screen.x < area.x + area.width &&
         screen.y < area.y + area.height;
}

Matrix Camera::View() const {
  // The transpose of a pure rotation is its inverse, which saves inverting a matrix. Scale would
  // break this, so only the rotation is used.
  const glm::mat3 back = glm::transpose(glm::mat3_cast(GetObject().WorldRotation()));
  Matrix view(back);
  view[3] = glm::vec4(back * -GetObject().WorldPosition(), 1);
  return view;
}

// --- Points

namespace {

/// Pixels a unit; for a perspective at distance 1.
float PixelsPerUnit(const Camera& camera, const Rect& area) {
  // For a height of 640, a `halfHeight` of 5 gives 320 / 5 = 64 pixels a unit. A `viewAngle` of 90
  // gives 320 at distance 1, and so 160 at distance 2.
  const float half = camera.viewAngle > 0 ? std::tan(glm::radians(camera.viewAngle) / 2)
                                          : std::max(camera.halfHeight, 1e-4f);
  return area.height / 2 / half;
}

Vector2 MiddleOf(const Rect& area) { return {area.x + area.width / 2, area.y + area.height / 2}; }

}  // namespace

Vector3 Camera::ToScreen(Vector3 world) const {
  const Rect area = Area();
  const Vector3 seen(View() * glm::vec4(world, 1));
  float size = PixelsPerUnit(*this, area);
  // Points level with the eye get a tiny distance instead of a division by zero. Points behind it
  // come out mirrored; the negative z tells them apart.
  if (viewAngle > 0) size /= std::abs(seen.z) < 1e-6f ? 1e-6f : seen.z;
  return {MiddleOf(area) + Vector2(seen) * size, seen.z};
}

Vector3 Camera::ToWorld(Vector3 screen) const {
  const Rect area = Area();
  Vector2 seen = (Vector2(screen) - MiddleOf(area)) / PixelsPerUnit(*this, area);
  // This undoes the division in `ToScreen`, so z has to be the distance along the camera's axis,
  // not along the ray.
  if (viewAngle > 0) seen *= screen.z;
  return GetObject().WorldPosition() + GetObject().WorldRotation() * Vector3(seen, screen.z);
}

Ray Camera::RayThrough(Vector2 screen) const {
  // Two points at different depths give the direction for both kinds of camera: parallel rays
  // without perspective, spreading ones with it.
  const Vector3 from = ToWorld({screen, nearPlane});
  return {from, glm::normalize(ToWorld({screen, nearPlane + 1}) - from)};
}

Lens::Lens(const Camera& camera) {
  const Rect part = camera.Area();
  const float height = camera.IsIntoPicture() ? part.height : float(Service<Window>().Height());
  view = camera.View();
  middle = MiddleOf(part);
  middle.y = height - middle.y;
  scale = PixelsPerUnit(camera, part);
  perspective = camera.viewAngle > 0;
  nearPlane = camera.nearPlane;
  // A part with y 100 and height 50 in a window 640 high starts at 640 - 100 - 50 = 490 from the
  // top.
  area = {int(part.x), int(height - part.y - part.height), int(part.width), int(part.height)};
}

}  // namespace engine
