// The home scene, the tutorial, the city, goddesses and the handbook.
#include "login/enter/Feature.h"

#include "features/home/LogicGoddess.h"
#include "features/home/LogicHandbook.h"
#include "features/home/SceneHome.h"
#include "features/home/hall/OpenBtnGroup.h"
#include "features/home/hall/PanelArenaSelect.h"
#include "features/home/hall/PanelMeiRiJi.h"
#include "features/home/hall/SceneWillOpen.h"

namespace game {

void AddHomeFeature(const Feature& feature) {
  feature.screens.Add<SceneHome, SceneWillOpen, PanelArenaSelect, PanelMeiRiJi>();
  feature.types.Add<OpenBtnGroup>("OpenBtnGroup");
  feature.preload.Set<LogicHandbook>(PreloadStep::Handbook, &LogicHandbook::onRefreshFinish,
                                     [](LogicHandbook& handbook) { handbook.Refresh(); });
  feature.preload.Set<LogicGoddess>(PreloadStep::Goddess, &LogicGoddess::onGetGoddessFinish,
                                    [](LogicGoddess& goddesses) { goddesses.GetGoddessInfo(); });
}

}  // namespace game
