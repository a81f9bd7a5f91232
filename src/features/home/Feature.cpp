// The home scene, the tutorial, the city, goddesses and the handbook.
#include "login/enter/Feature.h"

#include "features/home/SceneHome.h"

namespace game {

void AddHomeFeature(const Feature& feature) { feature.screens.Add<class SceneHome>(); }

}  // namespace game
