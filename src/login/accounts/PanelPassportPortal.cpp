#include "login/accounts/PanelPassportPortal.h"

#include "app/device/Identity.h"
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "login/model/PassportMgrModel.h"
#include "login/model/SDKInterface.h"

namespace game {

void PanelPassportPortal::OnInitDone() {
  OnButton("BtnGuestLogin", [this] { EnterAsGuest(); });
  OnButton("BtnLogin", [this] { GoTo(PanelName::PanelPassportLogin); });
  OnButton("BtnRegiste",
           [this] { GoTo(PanelName::PanelPassportRegister, PanelName::PanelPassportPortal); });
}

void PanelPassportPortal::EnterAsGuest() {
  const std::string device = PhysicalNetworkInterface::Mac();
  const bool isNew = GetModel<PassportMgrModel>().AddPassport(device, "");
  AppData& app = AppData::Get();
  app.channelAccount = app.channelUid = device;
  app.channelToken = "";
  if (isNew) SDKInterface::GetInstance().OnPassportGuestRegister();
  GoTo(PanelName::PanelPassportSelect);
}

}  // namespace game
