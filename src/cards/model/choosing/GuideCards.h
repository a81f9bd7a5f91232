#pragma once
// The cards that the tutorial points at. Each function takes a sorted list and returns a record,
// or 0 if no card fits.
#include "cards/model/CardModel.h"

namespace game {

/// The player's king if he is in the campaign's line-up, else the best general there. While it is
/// empty, the same among all. Those who can advance at the player's level come before all others.
int GetGuideCard(const CardRecords& cards, int country, int level);
/// The best general with a slot for stones, from a line-up if possible.
int GetGuideStoneCard(const CardRecords& cards);
/// The first general who can join the campaign's line-up.
int GetGuideRecordCard(const CardRecords& cards);

}  // namespace game
