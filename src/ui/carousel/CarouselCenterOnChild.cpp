#include "ui/carousel/CarouselCenterOnChild.h"

#include "engine/base/Log.h"
#include "engine/widgets/scrolling/PanelSpring.h"

namespace game {
namespace {

constexpr double kStep = 0.02;              // seconds that count for a frame
constexpr float kStandsStill = 0.0000001f;  // squared length of a step

}  // namespace

void CarouselCenterOnChild::DescribeFields(engine::Fields& fields) {
  fields.Add("MAXNUM", &CarouselCenterOnChild::MAXNUM)
      .Add("springStr", &CarouselCenterOnChild::springStr);
}

void CarouselCenterOnChild::Recenter() {
  CyclicCarousel3D& carousel = Carousel();
  if (std::exchange(isClickCenterOn, false)) {
    const int way = targetIndex - carousel.GetClosestToCenterIndex();
    const int shortest = int(std::remainder(float(way), float(MAXNUM)));
    // Half a turn goes against the order of the items.
    carousel.moveOneDistance(2 * std::abs(way) == MAXNUM ? -way : shortest, MAXNUM);
  } else {
    targetIndex = carousel.GetClosestToCenterIndex();
    centeredObject = carousel.GetObjectByIndex(targetIndex);
    SetEnabled(true);
    AdvanceTowardsPosition();
  }
  if (onCenter && centeredObject) onCenter(*centeredObject);
}

void CarouselCenterOnChild::CenterOn(Object& item) {
  const int index = Carousel().GetIndexByObject(item);
  if (index < 0) return Log::Error("Can't center on " + item.Path());
  targetIndex = index;
  centeredObject = item;
  isClickCenterOn = true;
  SetEnabled(true);
}

void CarouselCenterOnChild::AdvanceTowardsPosition() {
  CyclicCarousel3D& carousel = Carousel();
  const Vector3 step =
      carousel.GetDistanceForCenteringIndex() * PanelSpring::PartOfWay(springStr, kStep);
  if (glm::dot(step, step) >= kStandsStill) return carousel.MoveRelative(step);
  SetEnabled(false);
  if (onFinished) onFinished(targetIndex);
}

}  // namespace game
