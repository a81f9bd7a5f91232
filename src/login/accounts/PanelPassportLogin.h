#pragma once
#include "login/accounts/PassportDialog.h"

namespace game {

/// Logs in with the name and password of a web account.
class PanelPassportLogin final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportLogin, "Game/Passport/PanelPassportLogin");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // a name whose password has to be typed again
  void Login();

  Part<TapBox> btnLogin{this, "BtnLogin"};
  Part<TextInput> account{this, "InputAccount"}, password{this, "InputPassword"};
};

}  // namespace game
