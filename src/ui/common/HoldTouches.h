#pragma once

namespace game {

/// Catches all touches for a moment, after an opening that takes so many seconds. Who still taps
/// the balls of a fight that has just ended would otherwise touch what opens over them. For the
/// opening of a dialog its `DialogSpec` says so.
void HoldTouches(double openingSeconds = 0);

}  // namespace game
