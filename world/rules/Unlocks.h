#pragma once
#include "world/Visit.h"

namespace game::world {

/// Returns whether he has reached the level of a row of the table "unlock".
inline bool HasUnlocked(int unlock, const Visit& visit) {
  const auto row = visit.realm.rows.Find("ClientDB/unlock", unlock);
  return row && visit.Level() >= row->Int("unlockLv");
}

}  // namespace game::world
