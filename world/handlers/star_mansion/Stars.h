#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

/// Rows of the table "unlock".
enum class StarUnlock { Treasure = 33, Mansion = 52, Boss = 53 };
bool HasUnlocked(StarUnlock unlock, const Visit& visit);

/// Brings the badges of the activity hub up to date.
void UpdateStarHints(Visit& visit);
/// The free resets left today; once they are used, those that he may buy.
int TreasureResetsLeft(Visit& visit);
int FreeQuickCollections(Visit& visit);
/// The places in the star boss's line-up that his mansions have opened.
int PlacesFromMansions(const Visit& visit);

/// Adds an entry to a text such as "1:20|2:4".
inline void AddEntry(std::string& entries, const std::string& entry) {
  entries += (entries.empty() ? "" : "|") + entry;
}
/// Returns "0" for an empty list, as replies have it.
inline std::string OrNone(const std::string& entries) { return entries.empty() ? "0" : entries; }

void AddStarBoard(Handlers& handlers);
void AddStarBoss(Handlers& handlers);
void AddTreasureHunt(Handlers& handlers);
void AddTreasureRaffle(Handlers& handlers);

}  // namespace game::world
