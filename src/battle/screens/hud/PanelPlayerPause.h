#pragma once
#include "battle/screens/BattleDialog.h"

namespace game {

/// While it is open the fight stands still. The player goes on, or gives up.
class PanelPlayerPause final : public PanelBase {
 public:
  static constexpr DialogSpec spec = OverBattle(
      PanelName::PanelPlayerPause, "Game/Player/UIFighting/PanelPlayerPause", Nomal, false);

 private:
  void OnInitDone() override;
  void QuitPlayer();
  void EndPlayer();
};

}  // namespace game
