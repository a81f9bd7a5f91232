#include "login/accounts/PanelPassportLogin.h"

namespace game {
namespace {

constexpr TextId kNoAccount{1202};
constexpr TextId kNoPassword{1203};

}  // namespace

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
