#pragma once
#include "engine/objects/Routine.h"

namespace game {

/// Loads what nearly every screen needs, a piece a frame, while the player still watches the bar.
engine::Routine Prepare();

}  // namespace game
