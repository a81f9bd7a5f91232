#include "login/entry/PanelLogin.h"

#include "login/model/SDKInterface.h"
#include "login/sdk/SDKListener.h"
#include "ui/PanelMgr.h"

namespace game {

void PanelLogin::OnInitDone() {
  OnButton("BtnLogin", [this] { SDKLogin(); });
  SDKListener& sdk = SDKListener::GetInstance();
  On(sdk.onInitResult, [this](bool succeeded) {
    if (succeeded) AutoLogin();
  });
  On(sdk.onLoginResult, [this](bool succeeded) { TakeResult(succeeded); });
}

/// The channel may answer within the call, and only a dialog that stands can close again.
void PanelLogin::OnShowDone() {
  btnLogin->SetActive(false);
  SDKInterface& sdk = SDKInterface::GetInstance();
  sdk.inited ? AutoLogin() : sdk.Init();
}

void PanelLogin::AutoLogin() { args().Bool(0) ? SDKLogin() : btnLogin->SetActive(true); }

void PanelLogin::SDKLogin() {
  btnLogin->SetActive(false);
  SDKInterface::GetInstance().Login();
}

void PanelLogin::TakeResult(bool succeeded) {
  if (!succeeded) return btnLogin->SetActive(true);
  Close();
  Open(PanelName::PanelAppUpdate);
}

}  // namespace game
