#include "login/accounts/PassportDialog.h"

#include "app/device/Identity.h"
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "login/model/PassportMgrModel.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kRepeatPassword{1205};
constexpr TextId kPasswordsDiffer{1206};
constexpr TextId kNotAgreed{1207};

}  // namespace

void PassportDialog::Ask(Question question, TapBox& button, std::string account,
                         std::string password) {
  button.SetEnabled(false);
  Start([=, this, &button] {
    return (GetLogic<LogicPassport>().*question)(account, password, [this, &button](bool agreed) {
      agreed ? Succeeded() : button.SetEnabled(true);
    });
  });
}

bool UseGuest() {
  const std::string device = PhysicalNetworkInterface::Mac();
  AppData& app = AppData::Get();
  app.channelAccount = app.channelUid = device;
  app.channelToken = "";
  return GetModel<PassportMgrModel>().AddPassport(device, "");
}

bool HasProblem(std::initializer_list<std::pair<bool, TextId<>>> problems) {
  for (const auto& [isThere, text] : problems) {
    if (!isThere) continue;
    Warn(text);
    return true;
  }
  return false;
}

RegisterForm::RegisterForm(SpriteBase* dialog, const std::string& page)
    : account(dialog, page + "InputAccount"),
      password(dialog, page + "InputPassword"),
      dialog(*dialog),
      password2(dialog, page + "InputPassword2"),
      agreed(dialog, page + "BtnAgree/Yes") {}

void RegisterForm::Begin() {
  agreed->SetActive(false);
  dialog.OnButton("BtnAgree", [this] { agreed->SetActive(!agreed->IsActive()); });
  dialog.OnButton("BtnProtocol",
                  [] { Open(PanelName::PanelPassportProtocol, "passport_protocol"); });
}

bool RegisterForm::IsComplete(TextId<> noAccount, TextId<> noPassword) {
  if (HasProblem({{account->Value().empty(), noAccount},
                  {password->Value().empty(), noPassword},
                  {password2->Value().empty(), kRepeatPassword}})) {
    return false;
  }
  if (password->Value() != password2->Value()) {
    password->SetValue("");
    password2->SetValue("");
    Warn(kPasswordsDiffer);
    return false;
  }
  return !HasProblem({{!agreed->IsActive(), kNotAgreed}});
}

}  // namespace game
