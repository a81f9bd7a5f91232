#pragma once
// The cards that the tutorial points at. Each function takes a sorted list and returns a record,
// or 0 if no card fits.
#include "cards/model/CardModel.h"

namespace game {

/// The best card of the player's king; without one, the best general.
int GetGuideCard(const CardRecords& cards, int country);
/// The best general with a slot for stones, from a line-up if possible.
int GetGuideStoneCard(const CardRecords& cards);
/// The first general who can join the campaign's line-up.
int GetGuideRecordCard(const CardRecords& cards);

}  // namespace game
