#pragma once

namespace game {

/// Does what the visible way back of the screen in front does: its cross, cancel or arrow, in a
/// fight the pause. Returns false if there is none.
bool TakeWayBack();

}  // namespace game
