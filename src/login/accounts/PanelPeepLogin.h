#pragma once
#include "login/accounts/PassportDialog.h"

namespace game {

/// For developers: sets the web platform, the channel, the account and the zone by hand.
class PanelPeepLogin final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPeepLogin, "Game/Passport/PanelPeepLogin");

 private:
  void OnInitDone() override;
  void Login();

  Part<TapBox> btnLogin{this, "BtnLogin"};
  Part<TextInput> account{this, "InputAccount"}, gm{this, "InputGM"}, channel{this, "InputChannel"},
      zone{this, "InputServer"};
};

}  // namespace game
