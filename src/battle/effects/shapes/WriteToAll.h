#pragma once
#include "battle/model/PersonAttri.h"
#include "battle/unit/Person.h"

namespace game {

/// Adds to an attribute of those units that are still in the fight, without an affect.
inline void WriteToAll(const Persons& units, PersonAttriKeyWrite key, float amount) {
  for (Person* unit : units) {
    if (!unit->destroyed()) PersonAttri::Write(unit->personModel, key, amount);
  }
}

}  // namespace game
