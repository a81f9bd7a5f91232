#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "login/accounts/PassportDialog.h"

namespace game {

/// The terms of the web accounts.
class PanelPassportProtocol final : public PassportDialog {
 public:
  static constexpr DialogSpec spec =
      Spec(PanelName::PanelPassportProtocol, "Game/Passport/PanelPassportProtocol", BlackAlpha);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;  // the name of the text

  Part<Label> content{this, "Notice/ScrollView/Content"};
  Part<ScrollView> view{this, "Notice/ScrollView"};
};

}  // namespace game
