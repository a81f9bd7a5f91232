/*
 * Gathers the registrations of the common, login, player and home folders into one call.
 */
#include "client/Screens.h"

#include "features/home/Screens.h"
#include "login/Screens.h"
#include "player/Screens.h"
#include "ui/common/Screens.h"

namespace game {

void AddScreens(Screens& screens) {
  AddCommonScreens(screens);
  AddLoginScreens(screens);
  AddPlayerScreens(screens);
  AddHomeScreens(screens);
}

}  // namespace game
