#pragma once
#include "ui/Toolkit.h"
#include "ui/carousel/EVerticalFanScrollView.h"
#include "ui/carousel/InertialMotor.h"
#include "ui/carousel/RoundAllItem.h"

namespace game {

/// Three ways to choose from a few things by turning them.
class WheelsPage final : public Row {
 protected:
  void FirstFrame() override;

 private:
  Part<CyclicCarousel3D> wheel{this, "Wheel"};
  Part<EVerticalFanScrollView> fan{this, "Fan"};
  Part<RoundAllItem> ring{this, "Ring"};
  Part<Label> ofWheel{this, "OfWheel"}, ofFan{this, "OfFan"}, ofRing{this, "OfRing"};
};

}  // namespace game
