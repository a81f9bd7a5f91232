#pragma once
#include <map>

#include "battle/effects/BuffExecuter.h"

namespace game {

/// What a buff has laid on its units. The next hit on one of them sets off all that lie on him.
class Charges {
 public:
  /// `setOff` runs for each charge and returns whether it took effect. `done` follows the last, if
  /// any did; only then may the buff end.
  Charges(BuffExecuter& buff, std::function<bool(Person&)> setOff, std::function<void()> done)
      : buff(buff), setOff(std::move(setOff)), done(std::move(done)) {}

  void LayOn(Person& unit) {
    if (!laid.contains(&unit)) {
      buff.On(unit.PersonEvent.BeHpDamageBack, [this, &unit](HpDamage&) { GoOff(unit); });
    }
    ++laid[&unit];
  }

 private:
  void GoOff(Person& unit) {
    bool tookEffect = false;
    for (int left = std::exchange(laid[&unit], 0); left > 0; --left) tookEffect |= setOff(unit);
    if (tookEffect) done();
  }

  BuffExecuter& buff;
  std::function<bool(Person&)> setOff;
  std::function<void()> done;
  std::map<Person*, int> laid;
};

}  // namespace game
