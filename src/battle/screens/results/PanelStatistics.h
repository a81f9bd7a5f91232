#pragma once
#include "battle/control/Statistics.h"
#include "battle/screens/BattleDialog.h"

namespace game {

/// One general's damage, as a bar beside that of the best.
class PanelStatisticsItem final : public Row {
 public:
  void InitData(const Statistics::PersonStatistics& general, int max);

 private:
  Part<Object> cardItem{this, "Card"};
  Part<Sprite> progress{this, "Bar/Progress"};
  Part<Label> name{this, "Name"}, label{this, "Label"};
};

/// The damage that each of our generals has dealt, the most first.
class PanelStatistics final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      OverBattle(PanelName::PanelStatistics, "Game/PlayerSettlement/PanelStatistics", Nomal, true);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  List<PanelStatisticsItem> list{this, "PanelScrollView/WarpContent"};
};

}  // namespace game
