#pragma once
#include "cards/inherit/InheritSide.h"

namespace game {

/// Shows both generals after an inheritance. Arguments: their two `GeneralInfo`s, then their two
/// `CardStanding`s.
class PanelCardSwitchSuccess final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCardSwitchSuccess,
                                   .skin = "Game/CardLibrary/PanelCardSwitchSuccess",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Object> leftGroup{this, "LeftGroup"};
  Part<Object> rightGroup{this, "RightGroup"};
};

}  // namespace game
