#include "login/accounts/PanelPassportProtocol.h"

#include "app/assets/AssetMgr.h"

namespace game {

void PanelPassportProtocol::OnInitDone() {
  OnButton("BtnOK", [this] { Close(); });
}

void PanelPassportProtocol::OnSetArgs(const Args& args) {
  const auto terms = Service<AssetMgr>().LoadAsset(AssetType::ClientDB, args.Text(0));
  content->SetText(terms ? terms->Text() : "");
  view->Remeasure();
}

}  // namespace game
