#pragma once

namespace game {

/// Catches all touches for a moment. Who still taps the balls of a fight that has just ended would
/// otherwise touch what opens over them.
void HoldTouches();

}  // namespace game
