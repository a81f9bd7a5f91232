#include "login/accounts/PanelPassportRegister.h"

namespace game {
namespace {

constexpr TextId kNoAccountToRegister{1202};
constexpr TextId kNoPasswordToRegister{1203};

}  // namespace

void PanelPassportRegister::OnInitDone() {
  form.Begin();
  OnButton("BtnBack", [this] { GoTo(PanelName(args().Int(0))); });
  OnButton("BtnRegiste", [this] {
    if (!form.IsComplete(kNoAccountToRegister, kNoPasswordToRegister)) return;
    Ask(&LogicPassport::PassportRegister, *btnRegiste, form.account->Value(),
        form.password->Value());
  });
}

}  // namespace game
