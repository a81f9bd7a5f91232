#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Congratulates on a new level and shows what it brings.
class PanelLevelUp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLevelUp,
                                   .skin = "Game/User/PanelLevelUp",
                                   .layerType = LayerType::Tips,
                                   .maskStyle = BlackAlpha,
                                   .isCache = true,
                                   .holdsTouches = true};

 private:
  /// The old and the new level, or the new one alone.
  void OnSetArgs(const Args& args) override;
  void OnInitDone() override;
  void OnShowDone() override;
  void ShowGains();
  void ShowGain(int row, int before, int now);

  int oldLv = 1, newLv = 2;
  Parts<Object> items{this, "GroupItem/item{0}", 1, 5};
  Parts<Label> befores{this, "GroupItem/item{0}/label02Curent", 1, 5};
  Parts<Label> nows{this, "GroupItem/item{0}/label03Next", 1, 5};
  Part<Object> group{this, "GroupItem"};
  Part<Object> burst{this, "Scence_Upgrade_UI"}, glow{this, "Scence_Upgrade_UI_loop"};
  Call glowing;
};

}  // namespace game
