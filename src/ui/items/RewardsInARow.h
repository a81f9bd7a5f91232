#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Announces rewards that come one soon after another, as those of "claim all" do. What the player
/// has not tapped away yet is shown with them, as one sum.
void ShowRewardsInARow(Items items);

}  // namespace game
