#pragma once
#include "engine/input/Pointer.h"

namespace game {

/// Marks in a skin what leads back: a cross, a cancel, an arrow, the pause of a fight, or a sheet
/// that closes what it belongs to when it is touched.
class WayBack : public engine::Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("isLast", &WayBack::isLast); }
  bool isLast = false;  // taken only where nothing else leads back
};

/// Returns whether a touch at its middle would reach it: it is in sight, and nothing covers it.
bool IsInReach(const engine::TapBox& box);

/// Does what the visible way back of the screen in front does: its cross, cancel or arrow, in a
/// fight the pause. Returns false if there is none.
bool TakeWayBack();

}  // namespace game
