#pragma once
#include "world/Visit.h"

namespace game::world {

/// The note holds the intimacy + 1, since a note of 0 counts as missing.
inline std::string FriendNote(const Lord& lord) { return "friends/" + lord.uid; }

/// Returns the player's intimacy with a lord, or nothing if they are no friends.
inline std::optional<int> FriendshipWith(const Lord& lord, const Visit& visit) {
  const int noted = std::as_const(visit.role.notes).Number(FriendNote(lord));
  return noted > 0 ? std::optional(noted - 1) : std::nullopt;
}

inline void SetFriendship(const Lord& lord, std::optional<int> intimacy, Visit& visit) {
  visit.role.notes.Number(FriendNote(lord)) = intimacy.value_or(-1) + 1;
}

}  // namespace game::world
