#include "login/Screens.h"

#include "login/entry/SceneHealthAdvice.h"
#include "login/entry/ScenePortal.h"
#include "login/sdk/SDKInterface_ZORBIT.h"
#include "login/sdk/SDKListener.h"
#include "login/update/PanelUpdate.h"
#include "login/update/PanelUpdateNotice.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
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

void OpenLogin(bool autoLogin) {
  SwitchTo(SceneType::ScenePortal);
  Open(PanelName::PanelLogin, autoLogin);
}

}  // namespace game
