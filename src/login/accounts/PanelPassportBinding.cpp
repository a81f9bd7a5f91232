#include "login/accounts/PanelPassportBinding.h"

#include "app/Toolkit.h"
#include "login/model/LoginTexts.h"

namespace game {
namespace {

constexpr TextId kAskLeave{1201};
constexpr TextId kNoNewPassword{1204};

enum Page { Known, New };

}  // namespace

void PanelPassportBinding::OnInitDone() {
  form.Begin();
  OnTap(btnBindKnown, [this] { BindKnown(); });
  OnTap(btnBindNew, [this] { BindNew(); });
  OnButton("BtnBack", [this] { Confirm(Text(kAskLeave), [this] { Close(); }); });
  On(tabs.selected, [this](int page) {
    pageBinding->SetActive(page == Known);
    pageRegister->SetActive(page == New);
  });
  tabs.Select(New);
}

void PanelPassportBinding::BindKnown() {
  if (HasProblem(
          {{account->Value().empty(), kNoAccount}, {password->Value().empty(), kNoPassword}}))
    return;
  GetLogic<LogicPassport>().ReqBindingPassport(account->Value(), password->Value(), false);
}

void PanelPassportBinding::BindNew() {
  if (!form.IsComplete(kNoPassword, kNoNewPassword)) return;
  GetLogic<LogicPassport>().ReqBindingPassport(form.account->Value(), form.password->Value(), true);
}

}  // namespace game
