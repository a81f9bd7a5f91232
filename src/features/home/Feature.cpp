// The home scene, the tutorial, the city, goddesses and the handbook.
#include "ui/Feature.h"

#include "features/home/LogicCity.h"
#include "features/home/LogicGoddess.h"
#include "features/home/LogicGuide.h"
#include "features/home/LogicHandbook.h"
#include "features/home/SceneHome.h"
#include "features/home/city/SceneCity.h"
#include "features/home/goddess/SceneGoddess.h"
#include "features/home/goddess/UICenterOnChildBySpring.h"
#include "features/home/hall/OpenBtnGroup.h"
#include "features/home/hall/PanelArenaSelect.h"
#include "features/home/hall/PanelMeiRiJi.h"
#include "features/home/hall/SceneWillOpen.h"
#include "features/home/handbook/BannerDialogs.h"
#include "features/home/handbook/BondDialogs.h"
#include "features/home/handbook/PanelHandbookBox.h"
#include "features/home/handbook/PriorityDialogs.h"
#include "features/home/handbook/SceneHandbook.h"
#include "features/home/lineups/SceneGuideTeam.h"
#include "features/home/signup/SignUpDialogs.h"
#include "player/LogicUser.h"

namespace game {

void AddHomeFeature(const Feature& feature) {
  feature.screens.Add<SceneHome, SceneWillOpen, PanelArenaSelect, PanelMeiRiJi>();
  feature.screens.Add<SceneCity, SceneGoddess, SceneGuideTeam, PanelGSActivity, PanelGSForm>();
  feature.screens.Add<SceneHandbook, PanelHandbookBox, PanelGeneralAbout, PanelComboSkills,
                      PanelBanner, PanelActiveBanner, PanelElevateSente, PanelBatchUsePorp>();
  feature.entrance.startGuide = [](bool beforeRole) {
    GetLogic<LogicGuide>().StartGuide(beforeRole);
  };
  feature.entrance.isGuideRunning = [] { return GetLogic<LogicGuide>().IsRunning(); };
  feature.types.Add<UICenterOnChildBySpring>("UICenterOnChildBySpring");
  feature.types.Add<OpenBtnGroup>("OpenBtnGroup");
  feature.preload.Set<LogicHandbook>(PreloadStep::Handbook, &LogicHandbook::onRefreshFinish,
                                     [](LogicHandbook& handbook) { handbook.Refresh(); });
  feature.preload.Set<LogicGoddess>(PreloadStep::Goddess, &LogicGoddess::onGetGoddessFinish,
                                    [](LogicGoddess& goddesses) { goddesses.GetGoddessInfo(); });
  feature.preload.Set<LogicCity>(
      PreloadStep::City, &LogicCity::OnRefreshCityFinish, [](LogicCity& city) {
        city.On(GetLogic<LogicUser>().onNewDay, [&city] { city.RefreshCity(); });
        city.RefreshCity();
      });
}

}  // namespace game
