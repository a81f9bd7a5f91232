#include "login/entry/ScenePortal.h"

#include "app/assets/ResourceMgr.h"
#include "app/start/SystemSetting.h"
#include "app/start/USceneMain.h"

namespace game {

void ScenePortal::OnInitFront() { SystemSetting::Get().GetSystemSet(); }

void ScenePortal::OnInitDone() {
  if (const auto main = USceneMain::Instance()) main->CreateTopMask();
  if (SystemSetting::Get().SceneEffect()) {
    ResourceMgr::CreateGameObject("Game/Entry/ScenePortalEffect", entryBg);
  }
}

}  // namespace game
