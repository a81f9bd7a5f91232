#pragma once
#include "world/rules/Calendar.h"
#include "world/rules/Rounds.h"

namespace game::world {

inline constexpr const char* kPaid = "paid";  // and "/DAY"

inline std::string PaidNote(int day) { return std::string(kPaid) + "/" + std::to_string(day); }
/// The gold that he has bought on a day.
inline int& PaidOn(int day, Visit& visit) { return visit.role.notes.Number(PaidNote(day)); }

inline int PaidIn(const Round& round, const Visit& visit) {
  const Notes& notes = visit.role.notes;
  int gold = 0;
  for (int day = DayOf(round.start); day < DayOf(round.end); ++day) {
    gold += notes.Number(PaidNote(day));
  }
  return gold;
}

}  // namespace game::world
