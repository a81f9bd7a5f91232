#pragma once
#include "engine/widgets/text/Label.h"
#include "login/accounts/PassportDialog.h"
#include "login/model/PassportMgrModel.h"
#include "ui/lists/List.h"

namespace game {

struct PassportRow : Row {
  std::string account;
  Part<Label> LabelContent{this, "LabelContent"};
};

/// Goes on with an account that was used on this device before.
class PanelPassportSelect final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportSelect, "Game/Passport/PanelPassportSelect");

 private:
  using Passport = PassportMgrModel::Passport;

  void OnInitDone() override;
  void Login();
  void Succeeded() override;

  void ShowChoice();
  void Choose(const PassportRow& row);
  void Delete(const PassportRow& row);
  void SetCurrent(const std::string& account);

  std::string current;  // the chosen account
  Part<TapBox> btnLogin{this, "BtnLogin"};
  Part<Label> labelCurrent{this, "PulldownMenu/LabelCurrent"};
  Part<Object> choice{this, "PulldownMenu/Choice"};
  List<PassportRow> items{this, "PulldownMenu/Choice/PanelMove/Items"};
};

}  // namespace game
