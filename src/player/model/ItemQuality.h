#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Room for cards is sold as this prop, and looks like it.
inline constexpr int kCardRoomProp = 410;

/// Returns the quality in an item's row, or 0 if its kind has no quality or the row is missing.
int ItemQuality(ItemType type, int id);

}  // namespace game
