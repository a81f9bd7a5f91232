#pragma once
#include "battle/screens/BattleDialog.h"
#include "battle/screens/formation/BondRows.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {

/// The bonds of the generals on the stage, those that hold first.
class PanelGeneralFriendInFormation final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelGeneralFriendInFormation,
                 "Game/Player/UIFormation/PanelGeneralFriendInFormation", Nomal, true);

 private:
  void OnInitDone() override;
  /// Argument 0: the bonds.
  void OnSetArgs(const Args& args) override;

  Part<ScrollView> view{this, "PanelScrollView"};
  Copies<GeneralFriendItem> generalFriendItems{this, "PanelScrollView/Items"};
};

}  // namespace game
