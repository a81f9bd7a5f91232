#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Quaternion = glm::quat;  // constructed as (w, x, y, z)
using Matrix = glm::mat4;

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // from the lower left corner
  friend bool operator==(const Rect&, const Rect&) = default;
};

/// Degrees about x (pitch), y (yaw) and z (roll); the yaw is applied last.
Quaternion FromEuler(Vector3 degrees);
Vector3 ToEuler(const Quaternion& rotation);  // each part from 0 up to 360

/// Points whose squared distance is below 1e-10 are the same point.
bool SamePoint(Vector3 a, Vector3 b);

/// Moves toward a point by at most a step.
Vector3 MoveToward(Vector3 from, Vector3 to, float step);

/// Turns a direction toward another on the sphere, with the length between theirs.
Vector3 SlerpDirection(Vector3 from, Vector3 to, float fraction);

}  // namespace engine
