#include "login/accounts/PanelPassportRegister.h"

#include "login/model/LoginTexts.h"

namespace game {

void PanelPassportRegister::OnInitDone() {
  form.Begin();
  OnButton("BtnBack", [this] { GoTo(PanelName(args().Int(0))); });
  OnButton("BtnRegiste", [this] {
    if (!form.IsComplete(kNoAccount, kNoPassword)) return;
    Ask(&LogicPassport::PassportRegister, *btnRegiste, form.account->Value(),
        form.password->Value());
  });
}

}  // namespace game
