#pragma once
#include "ui/Screens.h"

namespace game {

/// The dialogs and scenes of every folder.
void AddScreens(Screens& screens);

}  // namespace game
