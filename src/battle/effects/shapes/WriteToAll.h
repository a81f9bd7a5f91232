#pragma once
#include "battle/model/units/PersonAttri.h"
#include "battle/unit/Person.h"

namespace game {

/// Adds to an attribute of those units that are still in the fight, without an affect.
inline void WriteToAll(const Persons& units, PersonAttriKeyWrite key, float amount,
                       bool showsCue = false) {
  for (Person* unit : units) {
    if (unit->destroyed()) continue;
    PersonAttri::Write(unit->personModel, key, amount);
    if (showsCue) unit->personAffect.TextCue(PersonAttri::GetTextCue(key, amount));
  }
}

}  // namespace game
