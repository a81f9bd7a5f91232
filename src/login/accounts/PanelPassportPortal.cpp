#include "login/accounts/PanelPassportPortal.h"

#include "login/model/SDKInterface.h"

namespace game {

void PanelPassportPortal::OnInitDone() {
  OnButton("BtnGuestLogin", [this] {
    if (UseGuest()) SDKInterface::GetInstance().OnPassportGuestRegister();
    GoTo(PanelName::PanelPassportSelect);
  });
  OnButton("BtnLogin", [this] { GoTo(PanelName::PanelPassportLogin); });
  OnButton("BtnRegiste",
           [this] { GoTo(PanelName::PanelPassportRegister, PanelName::PanelPassportPortal); });
}

}  // namespace game
