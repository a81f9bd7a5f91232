#pragma once
#include "ui/Screens.h"

namespace game {

/// Registers the screens of all floors, and whatever else each feature brings.
void AddScreens(Screens& screens);

}  // namespace game
