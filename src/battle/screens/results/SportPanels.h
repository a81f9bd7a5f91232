#pragma once
#include "battle/screens/results/SettlementPanel.h"

// The two ends of a challenge in the arena. Both report it. Argument 0: the opponent's uid.
namespace game {

/// Shows the new rank and the spoils.
class PanelSportWin final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelSportWin, "Game/PlayerSettlement/PanelSportWin");

  /// Called when the player leaves.
  std::function<void(const Reqendsports_Pb&, const Resendsports_Pb&)> onWin;

 private:
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;
  void TakeEnd(const Resendsports_Pb* reply, const Answer& answer);

  std::optional<Answer> end;
  Part<Label> newLabel{this, "PanelContent/Info/Figure/NewLabel"};
  Part<Object> figure{this, "PanelContent/Info/Figure"};
  ItemStrip rewards{this, "PanelContent/Info/Rewards", {.showName = true, .pivot = Pivot::Center}};
};

/// Shows the ways to grow stronger.
class PanelSportLost final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelSportLost, "Game/PlayerSettlement/PanelSportLost");

 private:
  void OnInitSkinDone() override {}  // it has no way to the statistics
  void OnInitDone() override;
  void Settle(Player& battle, const Args& args) override;

  int leaderCard = 0;
};

}  // namespace game
