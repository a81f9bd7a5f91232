#pragma once
#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// Cuts the portrait on the same object to a circle.
class GHeadCircular final : public Component {
 private:
  void FirstFrame() override;
};

}  // namespace game
