#pragma once
#include "ui/PanelBase.h"

namespace game {

/// Has the player log in with the channel, by himself or at a touch.
class PanelLogin final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLogin,
                                   .skin = "Game/Entry/PanelLogin",
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnShowDone() override;  // opened with: whether the login begins by itself

  void AutoLogin();
  void SDKLogin();
  void TakeResult(bool succeeded);

  Part<Object> btnLogin{this, "BtnLogin"};
};

}  // namespace game
