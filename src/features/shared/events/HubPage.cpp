#include "features/shared/events/HubPage.h"

namespace game {

void HubPage::OnInitFront() {
  isInHub = CurrentScene() == SceneType::SceneWealRewardEntry ||
            CurrentScene() == SceneType::SceneRevenueRewardEntry;
  if (isInHub) return;
  settings.maskStyle = BlackAlpha;
  settings.isCloseWhenClick = true;
}

void HubPage::OnInitSkinDone() {
  constexpr Vector3 kBesideEntries{110, -38, 0};
  if (isInHub) skin()->SetPosition(kBesideEntries);
  btnClose->SetActive(!isInHub);
  OnButton("BtnClose", [this] { Close(); });
}

void HubPage::LeaveFor(const std::function<void()>& go) {
  const Ref<SceneBase> before = SceneMgr::GetInstance().Current();
  go();
  if (SceneMgr::GetInstance().Current().Get() != before.Get()) CloseImmediate();
}

}  // namespace game
