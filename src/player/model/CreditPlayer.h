#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Adds rewards to what the player owns by the model alone, without waiting for the server's word:
/// coins, gold, experience, VIP experience, stamina, friendship, general souls and guild money. All
/// other kinds come with news of their own. A list narrows the kinds.
void CreditPlayer(const Items& items, const std::vector<ItemType>& only = {});

}  // namespace game
