#pragma once
#include "world/rules/Calendar.h"
#include "world/rules/Rounds.h"

namespace game::world {

/// The gold that he has bought on a day.
inline int& PaidOn(int day, Visit& visit) {
  return visit.role.notes.Number("paid/" + std::to_string(day));
}

inline int PaidIn(const Round& round, const Visit& visit) {
  const Notes& notes = visit.role.notes;
  int gold = 0;
  for (int day = DayOf(round.start); day < DayOf(round.end); ++day) {
    gold += notes.Number("paid/" + std::to_string(day));
  }
  return gold;
}

}  // namespace game::world
