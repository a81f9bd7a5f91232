#pragma once
#include "login/accounts/PassportDialog.h"

namespace game {

/// The first dialog for a player without a saved account. He begins as a guest, with an account, or
/// with a new one.
class PanelPassportPortal final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportPortal, "Game/Passport/PanelPassportPortal");

 private:
  void OnInitDone() override;
};

}  // namespace game
