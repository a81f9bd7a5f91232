#pragma once
#include "battle/screens/results/SettlementPanel.h"

namespace game {

/// The defeat on a stage. The buttons come once the banner has fallen into place.
class PanelPveLost final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelPveLost, "Game/PlayerSettlement/PanelPveLost");

  /// Called when the player leaves, while the battle can still be asked.
  std::function<void()> lostCallBack;

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;
  void ShowAdvice(const PlayerData& battle);
  void Leave(bool fightsAgain);

  Part<Tween> tweenPosition{this, "PanelContent/Failure"};
  Part<Object> advice{this, "PanelContent/Failure/Advice"};
  Part<Object> buttons{this, "PanelContent/Buttons"};
  Part<Object> btnChallenge{this, "PanelContent/Buttons/BtnChallenge"};
  GuideButton guideBack{this, BtnId::PanelPveLost_Back, "PanelContent/Buttons/BtnReturn"};
  GuideButton guideChallenge{this, BtnId::PanelPveLost_Challenge,
                             "PanelContent/Buttons/BtnChallenge"};
};

}  // namespace game
