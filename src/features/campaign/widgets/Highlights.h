#pragma once
#include "engine/objects/Component.h"

// Two endless movements that draw the eye to the next stage.
namespace game {
using namespace engine;

/// Lets its object glow up and down. All of them go on where the last one stopped.
class AlphaWin final : public Component {
 private:
  void Enabled() override;
};

/// Lets its object bob up and down.
class JumpWin final : public Component {
 private:
  void Enabled() override;

  float current = 68;
  bool isUp = false;
};

}  // namespace game
