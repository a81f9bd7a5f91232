// The place of an object: its own, that in the world, and what becomes of both when it moves under
// another parent.
#include "engine/objects/Object.h"

namespace engine {
namespace {

// A scale of 0 counts as a tiny one, so that points can be carried through it and back.
constexpr float kTiny = 1e-4f;

// The sign survives: 0 becomes 0.0001 and -0.00001 becomes -0.0001, so dividing by the result
// never divides by zero.
Vector3 Passable(Vector3 scale) {
  for (int i = 0; i < 3; ++i) {
    if (std::abs(scale[i]) < kTiny) scale[i] = scale[i] < 0 ? -kTiny : kTiny;
  }
  return scale;
}

}  // namespace

void Object::SetParent(Ref<Object> to) {
  // World values must be read before Hang, since they depend on the old parent. They are then
  // converted to the new one: a world scale of 2 under a parent scaled by 4 becomes 0.5.
  const Vector3 place = WorldPosition(), size = WorldScale();
  const Quaternion turn = WorldRotation();
  Hang(to.Get());
  position = parent->ToLocal(place);
  rotation = glm::inverse(parent->WorldRotation()) * turn;
  scale = size / Passable(parent->WorldScale());
  PlaceChanged();
  TellRehung();
  SyncActive();
}

void Object::PutUnder(Object& to, Vector3 at) {
  Hang(&to);
  if (parent != &to) return;  // refused, since it would hang below itself
  position = at;
  rotation = {1, 0, 0, 0};
  scale = Vector3(1);
  PlaceChanged();
  SetRenderLayer(to.layer);
  TellRehung();
  // Last, so that hooks run by the change already see the new place and layer.
  SyncActive();
}

void Object::SetPosition(Vector3 value) {
  if (position == value) return;
  position = value;
  PlaceChanged();
}

void Object::SetRotation(Quaternion value) {
  value = glm::normalize(value);
  if (rotation == value) return;
  rotation = value;
  PlaceChanged();
}

void Object::SetScale(Vector3 value) {
  if (scale == value) return;
  scale = value;
  PlaceChanged();
}

void Object::PlaceChanged() {
  // World() also computes every parent's matrix, so a known matrix has known ones above it, and an
  // unknown one has only unknown ones below. Several moves without a read in between thus cost one
  // walk and one Moved() per component.
  if (!worldKnown && parent) return;  // all below have been told since their place was last read
  // Cleared before the hooks, so that a Moved() which reads World() gets the new matrix.
  worldKnown = false;
  for (const auto& component : components) {
    if (component->wantsMoved) component->Moved();
  }
  for (const auto& child : children) child->PlaceChanged();
}

void Object::TellRehung() {
  for (const auto& component : components) {
    if (component->wantsRehung) component->Rehung();
  }
  for (const auto& child : children) child->TellRehung();
}

const Matrix& Object::World() const {
  if (worldKnown) return world;
  const glm::mat3 turned = glm::mat3_cast(rotation);
  const Vector3 size = Passable(scale);
  // The columns are the turned axes times their scale, then the position: scale acts first, then
  // rotation, then the shift.
  const Matrix own(glm::vec4(turned[0] * size.x, 0), glm::vec4(turned[1] * size.y, 0),
                   glm::vec4(turned[2] * size.z, 0), glm::vec4(position, 1));
  world = parent ? parent->World() * own : own;
  worldKnown = true;
  return world;
}

Quaternion Object::WorldRotation() const {
  return parent ? parent->WorldRotation() * rotation : rotation;
}

// Multiplies the plain scales axis by axis, without regard to rotations between them; a 0 stays 0
// here, unlike in World().
Vector3 Object::WorldScale() const { return parent ? parent->WorldScale() * scale : scale; }

Vector3 Object::ToWorld(Vector3 local) const { return Vector3(World() * glm::vec4(local, 1)); }

Vector3 Object::ToLocal(Vector3 point) const {
  // Undoes the steps from the root down: parents first, then own position, rotation and scale.
  // With position 10 and scale 2, unrotated, 14 becomes 2.
  if (parent) point = parent->ToLocal(point);
  return glm::inverse(rotation) * (point - position) / Passable(scale);
}

void Object::SetWorldPosition(Vector3 value) {
  SetPosition(parent ? parent->ToLocal(value) : value);
}

void Object::SetWorldRotation(Quaternion value) {
  // World rotation is the parent's times the own, so the parent's inverse has to stand on the
  // left.
  SetRotation(parent ? glm::inverse(parent->WorldRotation()) * value : value);
}

void Object::MoveBy(Vector3 way, bool alongOwnAxes) {
  SetWorldPosition(WorldPosition() + (alongOwnAxes ? DirectionToWorld(way) : way));
}

void Object::TurnAbout(Vector3 point, Vector3 axis, float degrees) {
  // The axis is in world space and must not have zero length. Turning (1, 0, 0) by 90 degrees
  // about y around the origin leads to (0, 0, -1).
  const Quaternion turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
  SetWorldPosition(point + turn * (WorldPosition() - point));
  SetWorldRotation(turn * WorldRotation());
}

void Object::LookAt(Vector3 point, bool yawOnly) {
  Vector3 way = point - WorldPosition();
  if (yawOnly) way.y = 0;
  // No direction can be had from a way of no length; with yawOnly this also covers points straight
  // above or below.
  if (SamePoint(way, {})) return;
  way = glm::normalize(way);
  const float yaw = glm::degrees(std::atan2(way.x, way.z));
  // Pitch is negated because a positive turn about x lowers the forward axis z. The clamp keeps
  // rounding errors just beyond 1 from making asin return NaN.
  const float pitch = glm::degrees(-std::asin(std::clamp(way.y, -1.0f, 1.0f)));
  SetWorldRotation(FromEuler({pitch, yaw, 0}));
}

}  // namespace engine
