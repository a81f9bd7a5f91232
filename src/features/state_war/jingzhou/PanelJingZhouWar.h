#pragma once
#include "features/state_war/WarWidgets.h"

namespace game {

/// The battle for JingZhou while it runs: how the player and the three countries stand.
/// Argument 0: the `Resgetbattlerank_Pb`.
class PanelJingZhouWar final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelJingZhouWar, "Game/StateWars/PanelJingZhouWar");

  /// Shows newer numbers, or closes if the battle is over.
  void SetRank(const PBCountry::Resgetbattlerank_Pb& contest);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Fill(const PBCountry::Resgetbattlerank_Pb& contest);

  int feats = 0;
  Part<Label> attacks{this, "Info/atkCount"};
  Part<Sprite> life{this, "Info/Life"};
  Part<Label> exploit{this, "Info/Exp"};
  Parts<Object> citys{this, "{0}/city_model", 1, 3};
  Parts<Label> countryLives{this, "{0}/city_value/labelRed", 1, 3};
  Parts<Label> countryAttacks{this, "{0}/city_value/labelNum", 1, 3};
};

/// How the battle for JingZhou has ended. Argument 0: the `Resgetbattlerank_Pb`.
class PanelJingZhouResult final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelJingZhouResult, "Game/StateWars/PanelJingZhouResult");

 private:
  void OnSetArgs(const Args& args) override;

  Part<Label> labelTime{this, "labelTime"};
  Part<Object> win{this, "win"};
  Parts<Label> lifes{this, "{0}/Life", 1, 3};
  Parts<Label> wins{this, "{0}/Count", 1, 3};
  Parts<Label> leaves{this, "{0}/AtkNum", 1, 3};
};

}  // namespace game
