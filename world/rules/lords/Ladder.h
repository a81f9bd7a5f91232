#pragma once
#include "world/Visit.h"

// The places of the lords on the ladder. They never move: the higher the level, the higher the
// place.

namespace game::world {

inline constexpr int kLadderTiers = 6, kLordsOfTier = 5;

/// Returns his place among all lords, from 1.
inline int LadderPlaceOf(const Lord& lord, const Visit& visit) {
  return visit.realm.cast.Lords().back().level - lord.level + 1;
}

/// The first tier takes all who are left.
inline int LadderTierOf(const Lord& lord, const Visit& visit) {
  return std::max(kLadderTiers - (LadderPlaceOf(lord, visit) - 1) / kLordsOfTier, 1);
}

/// Returns the id of the title that a rank in a tier carries, or 0.
inline int LadderTitle(int tier, int rank, const Visit& visit) {
  for (const Row& title : visit.realm.rows.All("DB/mult_sports_title")) {
    if (title.Int("lv") == tier && title.Int("max_rank") <= rank && rank <= title.Int("min_rank"))
      return title.Int("id");
  }
  return 0;
}

inline int LadderTitleOf(const Lord& lord, const Visit& visit) {
  return LadderTitle(LadderTierOf(lord, visit), (LadderPlaceOf(lord, visit) - 1) % kLordsOfTier + 1,
                     visit);
}

/// The player's title, as of his last fight.
inline constexpr const char* kLadderTitleNote = "ladder/title";

}  // namespace game::world
