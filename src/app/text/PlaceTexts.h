#pragma once
#include "app/text/TextId.h"

// The names of places that the activity hub shows too.

namespace game {

inline constexpr TextId kTreasureHunt{2010};
inline constexpr TextId kExploration{2011};
inline constexpr TextId kTower{4246};

}  // namespace game
