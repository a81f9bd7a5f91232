#include "login/accounts/PanelPassportRegister.h"

namespace game {
namespace {

constexpr int kNoAccount = 1202, kNoPassword = 1203;

}  // namespace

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
