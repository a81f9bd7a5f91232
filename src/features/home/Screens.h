#pragma once
#include "ui/Screens.h"

namespace game {

/// The home scene, to which every feature returns.
void AddHomeScreens(Screens& screens);

}  // namespace game
