#include "engine/base/Vectors.h"

#include <algorithm>
#include <cmath>

namespace engine {

Quaternion FromEuler(Vector3 degrees) {
  const Vector3 r = glm::radians(degrees);
  return glm::angleAxis(r.y, Vector3(0, 1, 0)) * glm::angleAxis(r.x, Vector3(1, 0, 0)) *
         glm::angleAxis(r.z, Vector3(0, 0, 1));
}

Vector3 ToEuler(const Quaternion& rotation) {
  const glm::mat3 m = glm::mat3_cast(rotation);  // m[column][row]
  const float sinPitch = std::clamp(-m[2][1], -1.0f, 1.0f);
  Vector3 euler;
  euler.x = std::asin(sinPitch);
  if (std::abs(sinPitch) < 0.99999f) {
    euler.y = std::atan2(m[2][0], m[2][2]);
    euler.z = std::atan2(m[0][1], m[1][1]);
  } else {  // looking straight up or down: all turning about the vertical counts as yaw
    euler.y = std::atan2(-m[0][2], m[0][0]);
    euler.z = 0;
  }
  const auto whole = [](float radians) {
    float degrees = glm::degrees(radians);
    if (degrees < 0) degrees += 360;
    return std::abs(degrees - 360) < 1e-4f || std::abs(degrees) < 1e-4f ? 0 : degrees;
  };
  return {whole(euler.x), whole(euler.y), whole(euler.z)};
}

bool SamePoint(Vector3 a, Vector3 b) {
  const Vector3 gap = a - b;
  return glm::dot(gap, gap) < 1e-10f;
}

Vector3 MoveToward(Vector3 from, Vector3 to, float step) {
  const Vector3 gap = to - from;
  const float distance = glm::length(gap);
  return distance <= step || distance == 0 ? to : from + gap / distance * step;
}

Vector3 SlerpDirection(Vector3 from, Vector3 to, float fraction) {
  const float fromLength = glm::length(from), toLength = glm::length(to);
  if (fromLength < 1e-6f || toLength < 1e-6f) return glm::mix(from, to, fraction);
  const Vector3 a = from / fromLength, b = to / toLength;
  const float angle = std::acos(std::clamp(glm::dot(a, b), -1.0f, 1.0f));
  const float length = glm::mix(fromLength, toLength, fraction);
  if (angle < 1e-5f) return glm::mix(a, b, fraction) * length;
  Vector3 side = b - a * std::cos(angle);
  if (glm::length(side) < 1e-5f) {  // opposite directions: any way round will do
    side = std::abs(a.y) < 0.9f ? glm::cross(a, Vector3(0, 1, 0)) : glm::cross(a, Vector3(1, 0, 0));
  }
  const float turned = angle * fraction;
  return (a * std::cos(turned) + glm::normalize(side) * std::sin(turned)) * length;
}

}  // namespace engine
