// The activity hub, events and shops.
#include "ui/Feature.h"

#include "features/activities/LogicActivity.h"
#include "features/activities/LogicDrummerShop.h"
#include "features/activities/LogicUserBack.h"
#include "features/activities/drummer/SceneDrummerShop.h"
#include "features/activities/events/PanelFlashsale.h"
#include "features/activities/events/PanelPropDial.h"
#include "features/activities/events/PanelVipInherit.h"
#include "features/activities/events/SceneCarnivalReward.h"
#include "features/activities/events/SceneFaceBookReward.h"
#include "features/activities/events/SceneSalePayGold.h"
#include "features/activities/expeditions/ChapterDialogs.h"
#include "features/activities/expeditions/PanelExpeditionary.h"
#include "features/activities/expeditions/PointsDialogs.h"
#include "features/activities/expeditions/SceneExpeditionary.h"
#include "features/activities/hub/SceneActivity.h"
#include "features/activities/returning/PanelGamersRegression.h"
#include "features/activities/shops/GoodsShopScene.h"
#include "features/activities/shops/PanelShopBatch.h"
#include "features/activities/shops/SceneShopEntry.h"

namespace game {

// Enters the screens, preload steps and entrance steps of this feature in the registries that
// `feature` holds. The lambdas are handed over here, not called, so what they read is looked up
// when their step runs.
void AddActivitiesFeature(const Feature& feature) {
  feature.screens.Add<SceneActivity, PanelCommonActi, PanelSpecialActi, PanelActivityTop,
                      PanelActivityJiFenReward, PanelActivityRankReward, SceneExpeditionary,
                      PanelExpeditionary>();
  feature.screens.Add<SceneShopEntry, SceneShop, SceneFriendShop, SceneCarnivalShop, PanelShopBatch,
                      PanelShortcutShop, SceneDrummerShop, PanelDrummerDialog>();
  feature.screens
      .Add<PanelGamersRegression, PanelPropDial, PanelFlashsale, PanelTomorrowGoods,
           PanelVipInherit, SceneCarnivalReward, SceneFaceBookReward, SceneSalePayGold>();

  // A preload step is given three things: its name, a member of the logic for the finish, and the
  // call that starts the work.
  feature.preload.Set<LogicActivity>(PreloadStep::Expedition,
                                     &LogicActivity::onDailyExpeditionFinish,
                                     &LogicActivity::UpdateDailyExpedition);
  // Three calls share this step, but the finish named for it belongs to LogicActivity alone. Code
  // that needs the result of RefreshGetUserBack shouldn't take this registration as a sign that it
  // has arrived.
  feature.preload.Set<LogicActivity>(PreloadStep::Activities,
                                     &LogicActivity::onRefreshActivityFinish,
                                     [](LogicActivity& activities) {
                                       GetLogic<LogicUserBack>().RefreshGetUserBack();
                                       activities.UpdateAttempts();
                                       activities.RefreshActivity();
                                     });
  // The result is dropped: the step does no more than ask for the logic, and anything it brings
  // about happens inside GetLogic.
  feature.entrance.Set(EnterStep::DrummerShop, [] { GetLogic<LogicDrummerShop>(); });
  feature.entrance.Set(EnterStep::WelcomeBack, [] {
    // The flag is read when the step runs, so the model has to be filled by then. If it isn't set,
    // the step opens nothing.
    if (GetModel<UserBackModel>().is_back) Open<PanelGamersRegression>();
  });
}

}  // namespace game
