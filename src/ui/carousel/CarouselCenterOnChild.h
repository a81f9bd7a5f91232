#pragma once
#include <functional>

#include "ui/carousel/CyclicCarousel3D.h"

namespace game {

/// Brings the items of a wheel to rest in their slots, and the one that was clicked to the front.
class CarouselCenterOnChild final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  int MAXNUM = 5;                              // slots of the wheel
  float springStr = 8;                         // of coming to rest
  std::function<void(int index)> onFinished;   // it stands still
  std::function<void(Object& item)> onCenter;  // another one is in front

  void Recenter();
  void CenterOn(Object& item);
  Ref<Object> CenteredObject() const { return centeredObject; }

 protected:
  void Created() override { SetEnabled(false); }  // until there is something to settle
  void Frame() override { AdvanceTowardsPosition(); }

 private:
  void AdvanceTowardsPosition();
  CyclicCarousel3D& Carousel() const { return *Get<CyclicCarousel3D>(); }

  int targetIndex = 0;
  Ref<Object> centeredObject;
  bool isClickCenterOn = false;  // the next rest turns the clicked item to the front
};

}  // namespace game
