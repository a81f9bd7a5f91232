/*
 * Turns a widget's quads into corners in the world, ready for drawing. Measure must follow each
 * change of the list, because Place tests the measured rectangle against the clip planes first and
 * cuts single quads only if it is partly shown.
 */
#include "engine/widgets/WidgetImage.h"

namespace engine {
namespace {

SceneList::Corner PlaceCorner(const DrawList::Corner& from, const Matrix& world, int alpha) {
  // Colours are multiplied by both alphas, and adding 32512 rounds to the nearest. With alphas 128
  // and 255, a red of 200 becomes 100 and the alpha 128.
  const int opaque = from.a * alpha;  // of 255 x 255
  const auto part = [opaque](int value) { return uint8_t((value * opaque + 32512) / 65025); };
  return {Vector3(world * glm::vec4(from.at, 0, 1)),
          from.uv,
          part(from.r),
          part(from.g),
          part(from.b),
          part(255)};
}

}  // namespace

void WidgetImage::Measure() {
  // The limits start crossed over, so the first corner sets both.
  low = Vector2(std::numeric_limits<float>::max());
  high = -low;
  for (const DrawList::Corner& corner : list.corners) {
    low = glm::min(low, corner.at);
    high = glm::max(high, corner.at);
  }
}

void WidgetImage::Place(const Matrix& world, float alpha, std::span<const ClipPlane> clip) {
  corners.clear();
  if (alpha <= 0 || list.corners.empty() || !(list.page || list.blursBehind)) return;
  const auto at = [&](float x, float y) { return Vector3(world * glm::vec4(x, y, 0, 1)); };
  const std::array around{at(low.x, low.y), at(low.x, high.y), at(high.x, high.y),
                          at(high.x, low.y)};
  const Shown shown = HowMuchIsShown(around, clip);
  if (shown == Shown::None) return;

  const int opaque = int(std::min(alpha, 1.0f) * 255 + 0.5f);
  for (const DrawList::Corner& corner : list.corners) {
    corners.push_back(PlaceCorner(corner, world, opaque));
  }
  if (shown == Shown::All) return;
  // Clipping writes into `corners` again, so the unclipped ones move out first.
  const std::vector<SceneList::Corner> whole = std::move(corners);
  corners.clear();
  for (size_t i = 0; i + 3 < whole.size(); i += 4) {
    AddClipped(std::span(whole).subspan(i).first<4>(), clip, corners);
  }
}

}  // namespace engine
