#pragma once
#include "battle/screens/results/SettlementPanel.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {

/// The victory on a stage: its stars one after another, then the spoils. It reports the result.
/// Arguments: the stage's id, the stars.
class PanelPveWin final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelPveWin, "Game/PlayerSettlement/PanelPveWin");

  /// Called when the player leaves, while the battle can still be asked. What has not been answered
  /// by then is null.
  std::function<void(const BattleEnd&, bool again)> onWin;

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;
  Routine PlayStarAnimation();
  void TakeEnd(const BattleEnd* answer, PlayerType type);
  void PassStage(const Resendwar_Pb& reply) const;
  void UpdateReward(const Items& items);
  void FightAgain();
  void OnEnd(std::optional<PlayerData> again);

  int stageId = 0, star = 0;
  BattleEnd end;

  Parts<Object> stars{this, "PanelContent/Top/Star_{0}", 0, 2};
  Parts<Object> starEffects{this, "PanelContent/Top/StarEff_{0}", 0, 2};
  Part<Object> mInfoSprite{this, "PanelContent/InfoSprite"};
  Part<Object> btnChallenge{this, "PanelContent/InfoSprite/BtnChallenge"};
  Part<Object> btnReturn{this, "PanelContent/InfoSprite/BtnReturn"};
  Part<ScrollView> scrollView{this, "PanelContent/InfoSprite/ScrollView"};
  ItemStrip rewards{this, "PanelContent/InfoSprite/ScrollView", {.pivot = Pivot::Center}};
  GuideButton guideBack{this, BtnId::PanelPveWin_Back};
  GuideButton guideChallenge{this, BtnId::PanelPveWin_Challenge};
};

}  // namespace game
