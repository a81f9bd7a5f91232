/*
 * One text id with one argument, which the ranking fills with a climber's floor.
 */
#pragma once
#include "app/text/TextId.h"

namespace game {

inline constexpr TextId<1> kTowerFloor{4251};

}  // namespace game
