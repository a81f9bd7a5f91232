#pragma once
#include "net/ToItems.h"
#include "ui/items/PanelCommonReward.h"

namespace game {

/// Announces what the player has received. Returns an empty reference if the dialog cannot be made.
Ref<PanelCommonReward> ShowRewards(Items items);

}  // namespace game
