#pragma once
#include "ui/Screens.h"

namespace game {

/// The dialogs about the player himself.
void AddPlayerScreens(Screens& screens);

}  // namespace game
