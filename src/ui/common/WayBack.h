#pragma once
#include "engine/input/Pointer.h"

namespace game {

/// Returns whether a touch at its middle would reach it: it is in sight, and nothing covers it.
bool IsInReach(const engine::TapBox& box);

/// Does what the visible way back of the screen in front does: its cross, cancel or arrow, in a
/// fight the pause. Returns false if there is none.
bool TakeWayBack();

}  // namespace game
