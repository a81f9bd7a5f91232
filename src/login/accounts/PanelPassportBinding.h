#pragma once
#include "login/accounts/PassportDialog.h"
#include "ui/buttons/Tabs.h"

namespace game {

/// Turns the guest into the owner of a web account: of one that he has, or of a new one.
class PanelPassportBinding final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportBinding, "Game/Passport/PanelPassportBinding", BlackAlpha);

 private:
  void OnInitDone() override;
  void BindKnown();
  void BindNew();

  Tabs tabs{this, "PanelPassportBinding", {"BtnBinding", "BtnRegiste"}};
  Part<Object> pageBinding{this, "PageBinding"}, pageRegister{this, "PageRegister"};

  Part<TextInput> account{this, "PageBinding/InputAccount"},
      password{this, "PageBinding/InputPassword"};
  Part<Object> btnBindKnown{this, "PageBinding/BtnBinding"};

  RegisterForm form{this, "PageRegister/"};
  Part<Object> btnBindNew{this, "PageRegister/BtnBinding"};
};

}  // namespace game
