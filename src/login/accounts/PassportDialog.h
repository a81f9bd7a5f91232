#pragma once
#include "app/text/TextId.h"
#include "engine/widgets/text/TextInput.h"
#include "login/accounts/LogicPassport.h"
#include "ui/PanelMgr.h"

namespace game {

/// What all dialogs of the web accounts have in common. Each step leads to the next dialog.
class PassportDialog : public PanelBase {
 protected:
  static constexpr DialogSpec Spec(PanelName name, const char* skin,
                                   PanelMaskStyle mask = PanelMaskStyle::None) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = mask,
            .isCloseWhenClick = false};
  }

  template <class... Values>
  void GoTo(PanelName next, Values&&... values) {
    Open(next, std::forward<Values>(values)...);
    Close();
  }

  /// Asks the account service, and goes on to the saved accounts when it agrees. The button rests
  /// until it has refused.
  using Question = Routine (LogicPassport::*)(std::string, std::string, LogicPassport::Result);
  void Ask(Question question, TapBox& button, std::string account, std::string password);
  virtual void Succeeded() { GoTo(PanelName::PanelPassportSelect); }
};

/// Makes the guest of this device the account in use. Returns whether he is new.
bool UseGuest();

/// Shows the text of the first thing that is wrong with a form, and returns whether there was one.
bool HasProblem(std::initializer_list<std::pair<bool, TextId<>>> problems);

/// The fields of a new account, with the terms that the player has to agree to.
class RegisterForm {
 public:
  /// `page` is the path of the fields below the dialog's skin, "" or with "/" at its end.
  RegisterForm(SpriteBase* dialog, const std::string& page);

  void Begin();
  /// Returns whether all is filled in; else the player reads what is missing.
  bool IsComplete(TextId<> noAccount, TextId<> noPassword);

  Part<TextInput> account, password;

 private:
  SpriteBase& dialog;
  Part<TextInput> password2;
  Part<Object> agreed;
};

}  // namespace game
