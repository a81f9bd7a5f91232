#pragma once
#include "login/accounts/PassportDialog.h"

namespace game {

/// Makes a new web account.
class PanelPassportRegister final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportRegister, "Game/Passport/PanelPassportRegister");

 private:
  void OnInitDone() override;  // opened with the dialog to which "back" leads

  RegisterForm form{this, ""};
  Part<TapBox> btnRegiste{this, "BtnRegiste"};
};

}  // namespace game
