#include "login/accounts/PanelPassportLogin.h"

#include "login/model/LoginTexts.h"

namespace game {

void PanelPassportLogin::OnInitDone() {
  OnButton("BtnLogin", [this] { Login(); });
  OnButton("BtnBack", [this] { GoTo(PanelName::PanelPassportPortal); });
}

void PanelPassportLogin::OnSetArgs(const Args& args) { account->SetValue(args.Text(0)); }

void PanelPassportLogin::Login() {
  if (HasProblem(
          {{account->Value().empty(), kNoAccount}, {password->Value().empty(), kNoPassword}}))
    return;
  Ask(&LogicPassport::PassportLogin, *btnLogin, account->Value(), password->Value());
}

}  // namespace game
