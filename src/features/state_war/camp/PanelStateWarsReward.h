/*
 * Declares the reward table with its two tabs, where Choose refills one list for the tab that is
 * pressed and ShowClaimed handles the answer to a claim.
 */
#pragma once
#include "features/shared/players/RankMark.h"
#include "features/state_war/WarWidgets.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// What the ranks by medals are paid. Argument 0: whether a reward waits, which it then claims.
class PanelStateWarsReward final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarsReward, "Game/StateWars/PanelStateWarsReward");

 private:
  // One band of ranks: the mark shows its rank or range, the strip the items it pays.
  struct ItemStateWarsReward : Row {
    RankMark mark{this, "TopSprite", "TxtRank"};
    ItemStrip items{this, "Rewards", {.scale = 0.8f, .perLine = 0}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Choose(WarTabs::Tab tab);
  void ShowClaimed(int dayRank, int overallRank);

  WarTabs tabs{this};
  Part<Label> footnote{this, "PanelContent/End"};
  List<ItemStateWarsReward> list{this, "ScrollView/Child"};
  // Both ids are also those of the two buttons in PanelStateWarsRankReward, so changing what an id
  // means concerns both panels.
  GuideButton guideAll{this, BtnId::PanelStateWars_RankReward_BtnAll, "BtnAll"};
  GuideButton guideOwn{this, BtnId::PanelStateWars_RankReward_BtnOwn, "BtnOwn"};
};

}  // namespace game
