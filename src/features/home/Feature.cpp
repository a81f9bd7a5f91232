#include "features/home/Screens.h"

#include "features/home/SceneHome.h"

namespace game {

void AddHomeScreens(Screens& screens) { screens.Add<class SceneHome>(); }

}  // namespace game
