#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Returns how much of a currency the player has, or nothing for a kind that is counted in the bag.
std::optional<int> MoneyOf(ItemType type);

}  // namespace game
