#pragma once
// How often he has done each `Deed`, for achievements and events. `CountDeed` keeps the counts.
#include "world/rules/Rounds.h"

namespace game::world {

inline std::string DeedNote(int deed) { return "deeds/" + std::to_string(deed); }

inline void TallyDeed(int deed, int times, Visit& visit) {
  visit.role.notes.Number(DeedNote(deed)) += times;
  visit.role.notes.Number(RoundOf(visit).Note(DeedNote(deed))) += times;
}

inline int DeedsInAll(int deed, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(DeedNote(deed));
}

inline int DeedsIn(const Round& round, int deed, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(round.Note(DeedNote(deed)));
}

}  // namespace game::world
