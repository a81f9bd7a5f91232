#pragma once
#include "battle/screens/results/SettlementPanel.h"

namespace game {

/// Ends the fight against a boss, won or lost: it reports the damage and shows what that brings.
/// Arguments: which boss, and the life that others had left him. In the fight he begins with all of
/// it, so he may fall while he still stands there.
class PanelBossBattleEnd final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBossBattleEnd, "Game/PlayerSettlement/PanelBossBattleEnd");
  enum PanelType { WorldBoss = 0, GuildBoss = 1 };

  std::function<void()> onWin;  // called when the player leaves

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;
  void TakeEnd(const Resendboss_Pb* reply);

  int endDamageValue = 0;
  Part<Label> verdict{this, "PanelContent/Top/Streamer/Label"};  // of a retreat at first
  Part<Label> label{this, "PanelContent/InfoSprite/Figure/PrestigeLabel"};
  Part<Object> figure{this, "PanelContent/InfoSprite/Figure"};
  ItemStrip rewards{this, "PanelContent/InfoSprite/Rewards", {.pivot = Pivot::Center}};
  GuideButton guideBack{this, BtnId::PanelBossBattleEnd_Enter, "PanelContent/InfoSprite/BtnReturn"};
};

}  // namespace game
