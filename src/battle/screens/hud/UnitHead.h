#pragma once
#include "battle/screens/RoundHead.h"
#include "battle/unit/Person.h"

namespace game {

/// Shows a unit's head, grey whenever he is dead, for as long as the listeners last.
inline void FollowHead(Listeners& listeners, Sprite& icon, Person& unit) {
  const auto draw = [&icon, &unit] {
    ShowRoundHead(icon, *unit.personModel.generalInfo, unit.dead());
  };
  listeners.On(unit.PersonEvent.DieStart, draw);
  listeners.On(unit.PersonEvent.Revive, draw);
  draw();
}

}  // namespace game
