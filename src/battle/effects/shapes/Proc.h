#pragma once
#include "battle/effects/Dice.h"

namespace game {

/// A reaction that comes by chance, and not again for a while. Its clock runs on in a pause.
class Proc {
 public:
  struct Settings {
    float chance = 1;
    float coolDown = 0;
    bool startsReady = true;  // else the first cool-down counts from the start of the game
  };
  explicit Proc(Settings settings) : settings(settings) {
    if (!settings.startsReady) last = 0;
  }

  bool IsReady() const {
    return !last || engine::Time().GameTime() - *last + engine::Clock::kEarly >= settings.coolDown;
  }
  bool Rolls() const { return Roll(settings.chance); }
  void StartCoolDown() { last = engine::Time().GameTime(); }

  /// Rolls first, then asks the cool-down and starts it.
  bool Fires() {
    if (!Rolls() || !IsReady()) return false;
    StartCoolDown();
    return true;
  }

 private:
  Settings settings;
  std::optional<double> last;
};

}  // namespace game
