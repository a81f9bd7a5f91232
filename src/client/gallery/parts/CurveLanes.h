#pragma once
#include "engine/objects/Component.h"

namespace game {

/// Copies its first child into a lane for each curve, with a runner that follows it.
class CurveLanes final : public engine::Component {
 protected:
  void Created() override;
};

}  // namespace game
