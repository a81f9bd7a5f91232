#pragma once
#include "engine/motion/Particles.h"
#include "ui/Toolkit.h"

namespace game {

/// The three showers of sparks behind an awakened card.
class AwakenEffMgr final : public Row {
 public:
  /// Restarts them in the colour above the one of this number, which is the card's colour before.
  /// Any number beyond 0 to 5 leaves the colours as they are.
  void SetColor(int index);

 private:
  void Created() override;

  Parts<Particles> showers{this, "ps{0}", 1, 3};
};

}  // namespace game
