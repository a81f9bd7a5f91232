#include "engine/draw/Clip.h"

namespace engine {
namespace {

using Corner = SceneList::Corner;

/// A flat shape without dents. Each cut adds one corner at most.
struct Polygon {
  std::array<Corner, 40> corners;
  size_t count = 0;

  void Add(const Corner& corner) {
    if (count < corners.size()) corners[count++] = corner;
  }
};

uint8_t Mix(uint8_t a, uint8_t b, float t) { return uint8_t(a + (float(b) - float(a)) * t + 0.5f); }

Corner Between(const Corner& a, const Corner& b, float t) {
  return {glm::mix(a.at, b.at, t), glm::mix(a.uv, b.uv, t), Mix(a.r, b.r, t),
          Mix(a.g, b.g, t),        Mix(a.b, b.b, t),        Mix(a.a, b.a, t)};
}

/// The part that lies at least `limit` before the plane, or the rest of it.
Polygon Cut(const Polygon& from, const ClipPlane& plane, float limit, bool rest) {
  Polygon kept;
  const float sign = rest ? -1.0f : 1.0f;
  for (size_t i = 0; i < from.count; ++i) {
    const Corner &a = from.corners[i], &b = from.corners[(i + 1) % from.count];
    const float beforeA = sign * (plane.Before(a.at) - limit);
    const float beforeB = sign * (plane.Before(b.at) - limit);
    if (beforeA >= 0) kept.Add(a);
    if ((beforeA > 0 && beforeB < 0) || (beforeA < 0 && beforeB > 0)) {
      kept.Add(Between(a, b, beforeA / (beforeA - beforeB)));
    }
  }
  return kept;
}

void Fade(Polygon& shape, const ClipPlane& plane) {
  for (size_t i = 0; i < shape.count; ++i) {
    Corner& corner = shape.corners[i];
    const float left = std::clamp(plane.Before(corner.at) / plane.softness, 0.0f, 1.0f);
    for (uint8_t* part : {&corner.r, &corner.g, &corner.b, &corner.a}) {
      *part = uint8_t(float(*part) * left + 0.5f);
    }
  }
}

void AddCut(Polygon shape, std::span<const ClipPlane> planes, std::vector<Corner>& out) {
  for (size_t i = 0; i < planes.size(); ++i) {
    const ClipPlane& plane = planes[i];
    float nearest = std::numeric_limits<float>::max(), farthest = -nearest;
    for (size_t k = 0; k < shape.count; ++k) {
      const float before = plane.Before(shape.corners[k].at);
      nearest = std::min(nearest, before);
      farthest = std::max(farthest, before);
    }
    if (farthest <= 0) return;
    if (nearest >= plane.softness) continue;
    if (nearest < 0) shape = Cut(shape, plane, 0, false);
    if (plane.softness <= 0) continue;
    Polygon edge = Cut(shape, plane, plane.softness, true);
    Fade(edge, plane);
    if (edge.count >= 3) AddCut(edge, planes.subspan(i + 1), out);
    shape = Cut(shape, plane, plane.softness, false);
    if (shape.count < 3) return;
  }
  for (size_t k = 1; k + 1 < shape.count; k += 2) {
    const size_t last = std::min(k + 2, shape.count - 1);
    out.insert(out.end(),
               {shape.corners[0], shape.corners[k], shape.corners[k + 1], shape.corners[last]});
  }
}

}  // namespace

Shown HowMuchIsShown(std::span<const Vector3, 4> corners, std::span<const ClipPlane> planes) {
  Shown shown = Shown::All;
  for (const ClipPlane& plane : planes) {
    const auto lies = [&](float before) {
      return [&plane, before](Vector3 corner) { return plane.Before(corner) >= before; };
    };
    if (std::ranges::none_of(corners, lies(0))) return Shown::None;
    if (!std::ranges::all_of(corners, lies(plane.softness))) shown = Shown::Part;
  }
  return shown;
}

void AddClipped(std::span<const Corner, 4> quad, std::span<const ClipPlane> planes,
                std::vector<Corner>& out) {
  const std::array at{quad[0].at, quad[1].at, quad[2].at, quad[3].at};
  const Shown shown = HowMuchIsShown(at, planes);
  if (shown == Shown::All) out.insert(out.end(), quad.begin(), quad.end());
  if (shown != Shown::Part) return;
  Polygon shape;
  for (const Corner& corner : quad) shape.Add(corner);
  AddCut(shape, planes, out);
}

}  // namespace engine
