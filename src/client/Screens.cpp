#include "client/Screens.h"

#include "ui/common/Screens.h"

namespace game {

void AddScreens(Screens& screens) { AddCommonScreens(screens); }

}  // namespace game
