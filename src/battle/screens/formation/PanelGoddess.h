/*
 * Declares the dialog that lists the owned goddesses in rows and asks the server to send the
 * tapped one to war.
 */
#pragma once
#include "battle/screens/BattleDialog.h"
#include "ui/generals/ItemGoddess.h"

namespace game {

/// Picks the goddess who goes into battle.
class PanelGoddess final : public PanelBase {
 public:
  static constexpr DialogSpec spec = OverBattle(
      PanelName::PanelGoddess, "Game/Player/UIFormation/PanelGoddess", RightToSlide, true);

 private:
  struct GoddessRow : Row {
    Part<ItemGoddess> goddess{this, "Goddess"};
  };
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  List<GoddessRow> wrap{this, "PanelScrollView/WarpContent"};
  // The id last sent, 0 before the first.
  int sentId = 0;
};

}  // namespace game
