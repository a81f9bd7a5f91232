#include "login/LoginScreens.h"

#include "login/accounts/PanelPassportBinding.h"
#include "login/accounts/PanelPassportLogin.h"
#include "login/accounts/PanelPassportPortal.h"
#include "login/accounts/PanelPassportProtocol.h"
#include "login/accounts/PanelPassportRegister.h"
#include "login/accounts/PanelPassportSelect.h"
#include "login/accounts/PanelPeepLogin.h"
#include "login/enter/PanelReadyGo.h"
#include "login/enter/PanelRoleList.h"
#include "login/entry/OpenLogin.h"
#include "login/entry/PanelAppUpdate.h"
#include "login/entry/PanelLogin.h"
#include "login/entry/SceneHealthAdvice.h"
#include "login/entry/ScenePortal.h"
#include "login/pay/PanelInternalPay.h"
#include "login/pay/ScenePay.h"
#include "login/register/SceneRegister.h"
#include "login/sdk/SDKInterface_ZORBIT.h"
#include "login/sdk/SDKListener.h"
#include "login/update/PanelUpdate.h"
#include "login/update/PanelUpdateNotice.h"
#include "login/zones/PanelServerList.h"
#include "login/zones/PanelServerLogin.h"
#include "player/LogicCardNEquip.h"
#include "player/LogicNotice.h"
#include "player/LogicUser.h"
#include "player/LogicWarehouse.h"
#include "ui/SceneMgr.h"
#include "ui/common/CommonScreens.h"
#include "ui/common/WayBack.h"
#include "ui/common/WayOut.h"

namespace game {

void AddLoginScreens(Screens& screens) {
  screens.Add<ScenePay>();
  screens.Add<PanelUpdate, PanelUpdateNotice, SceneHealthAdvice, ScenePortal>();
  screens.Add<PanelLogin, PanelAppUpdate, PanelServerLogin, PanelServerList>();
  screens.Add<PanelPassportPortal, PanelPassportLogin, PanelPassportSelect, PanelPassportRegister,
              PanelPassportBinding, PanelPassportProtocol, PanelPeepLogin>();
  screens.Add<PanelReadyGo, PanelRoleList, SceneRegister, PanelInternalPay>();
}

namespace {

/// Adds the steps of the floors below the login; those above hand down their own.
void AddPlayerPreload() {
  Preload& preload = Preload::Get();
  preload.Set<LogicUser>(PreloadStep::User, &LogicUser::OnReqUserMainFinish, [](LogicUser& user) {
    user.ReqUserMain();
    user.ReqForgeLv();
  });
  preload.Set<LogicUser>(PreloadStep::Privilege, &LogicUser::OnUserPrivilegeFinish,
                         [](LogicUser& user) { user.ReqUserPrivilege(); });
  preload.Set<LogicNotice>(PreloadStep::Notices, &LogicNotice::onNoticeChange,
                           [](LogicNotice& notices) { notices.ReqSystemNotice(false); });
  preload.Set<LogicCardNEquip>(PreloadStep::Equipment, &LogicCardNEquip::onRefreshNewEquipFinish,
                               [](LogicCardNEquip& equipment) { equipment.ReqNewEquip(); });
  preload.Set<LogicWarehouse>(PreloadStep::Bag, &LogicWarehouse::onRefreshPropWarehouseFinish,
                              [](LogicWarehouse& bag) { bag.RefreshPropWarehouse(); });
}

}  // namespace

void BeginLogin() {
  AddPlayerPreload();
  SDKListener::GetInstance();  // the channel may speak first
  SDKInterface::Use(std::make_unique<SDKInterface_ZORBIT>());
  WayOut& out = Service<WayOut>();
  out.logOut = [](bool autoLogin) { SDKInterface::GetInstance().Logout(autoLogin); };
  out.quit = [] { SDKInterface::GetInstance().ApplicationQuit(); };
}

USceneMain::Hooks LoginHooks() {
  return {
      .openFirstScreen = [] { SwitchTo(SceneType::SceneHealthAdvice); },
      .onLaunch = [](int count) { SDKInterface::GetInstance().OnLaunch(count); },
      .onBackKey =
          [] {
            if (!TakeWayBack()) SDKInterface::GetInstance().Exit();
          },
      .openLogin =
          [](bool autoLogin) {
            BeginTips();
            SwitchTo(SceneType::ScenePortal);
            OpenLogin(autoLogin);
          },
  };
}

}  // namespace game
