#pragma once
#include "engine/objects/Component.h"

namespace game {

/// All generals of the tables beside one another, to be tapped and turned. Its child "Place" is
/// copied for each.
class GeneralsPage final : public engine::Component {
 protected:
  void Created() override;
};

}  // namespace game
