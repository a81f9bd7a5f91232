#include "login/Screens.h"

#include "login/entry/OpenLogin.h"
#include "login/entry/SceneHealthAdvice.h"
#include "login/entry/ScenePortal.h"
#include "login/sdk/SDKInterface_ZORBIT.h"
#include "login/sdk/SDKListener.h"
#include "login/update/PanelUpdate.h"
#include "login/update/PanelUpdateNotice.h"
#include "ui/SceneMgr.h"
#include "ui/common/Screens.h"
#include "ui/common/WayOut.h"

namespace game {

void AddLoginScreens(Screens& screens) {
  screens.Add<PanelUpdate, PanelUpdateNotice, SceneHealthAdvice, ScenePortal>();
}

void BeginLogin() {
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
      .onBackKey = [] { SDKInterface::GetInstance().Exit(); },
      .openLogin =
          [](bool autoLogin) {
            BeginTips();
            SwitchTo(SceneType::ScenePortal);
            OpenLogin(autoLogin);
          },
  };
}

}  // namespace game
