#pragma once
#include "battle/model/BattleTypes.h"
#include "battle/screens/hud/BallRowView.h"
#include "battle/screens/hud/BossStatus.h"
#include "battle/screens/hud/ComboCounter.h"
#include "battle/screens/hud/FightTopBar.h"
#include "battle/screens/hud/GStatus.h"
#include "battle/screens/hud/GoddessGauge.h"

namespace game {

class Player;

/// All that lies over a running fight: the generals' bars, the top bar, the boss's bar, the combo
/// counter, and at the bottom the balls and the goddess.
class UIFighting final : public SpriteBase {
 public:
  /// The fight must exist, and not have started.
  explicit UIFighting(Player& player);
  /// Called once the fight has started.
  void StartFight();

  /// Pausing also opens the pause dialog.
  void SetPause(bool value) { top->SetPause(value); }
  void SetAuto(bool value) { top->SetAuto(value); }
  /// Called when the fight is decided: time runs as usual from then on.
  void ResetTimeScale() { top->ResetTimeScale(); }

 private:
  void OnInitDone() override;
  void OnDestroyFront() override;
  void OnRoundChange();
  void OnStateChange(BattleState state);
  void SetGStatuses();
  void SlideBottom(bool in);

  Player& player;
  Battlefield3D& bf3D;
  Part<FightTopBar> top{this, "Top"};
  Part<Object> bottomTrans{this, "Bottom"};
  Part<BallRowView> skillPool{this, "Bottom/SkillPool"};
  Part<GoddessGauge> goddess{this, "Bottom/Goddess"};
  Part<ComboCounter> combo{this, "Combo"};
  Copies<GStatus> gStatuses{this, "GStatuses"};
  Part<BossStatus> bossStatus{this, "BossStatus"};
  bool isBottomIn = false;
};

}  // namespace game
