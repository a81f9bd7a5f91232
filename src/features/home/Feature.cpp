// The home scene, the tutorial, the city, goddesses and the handbook.
#include "login/enter/Feature.h"

#include "features/home/LogicGoddess.h"
#include "features/home/LogicHandbook.h"
#include "features/home/SceneHome.h"

namespace game {

void AddHomeFeature(const Feature& feature) {
  feature.screens.Add<class SceneHome>();
  feature.preload.Set<LogicHandbook>(PreloadStep::Handbook, &LogicHandbook::onRefreshFinish,
                                     [](LogicHandbook& handbook) { handbook.Refresh(); });
  feature.preload.Set<LogicGoddess>(PreloadStep::Goddess, &LogicGoddess::onGetGoddessFinish,
                                    [](LogicGoddess& goddesses) { goddesses.GetGoddessInfo(); });
}

}  // namespace game
