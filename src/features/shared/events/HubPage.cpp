/*
 * OnInitFront settles whether the current hub names this panel as its page; OnInitSkinDone needs
 * that answer to place the skin beside the entries or show the cross.
 */
#include "features/shared/events/HubPage.h"

namespace game {

void HubPage::OnInitFront() {
  const Ref<SceneBase> scene = SceneMgr::GetInstance().Current();
  const Ref<HubScene> hub = scene ? scene->Get<HubScene>() : nullptr;
  isInHub = hub && hub->OwnPage() == PanelSign();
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

}  // namespace game
