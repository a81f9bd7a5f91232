#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Room for cards is sold as this prop, and looks like it.
inline constexpr int kCardRoomProp = 410;

/// The quality in an item's row; 0 when its kind has none or the row is missing.
int ItemQuality(ItemType type, int id);

}  // namespace game
