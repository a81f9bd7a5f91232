#pragma once
#include "battle/screens/BattleDialog.h"
#include "battle/screens/results/PanelStatistics.h"
#include "engine/widgets/PictureWidget.h"

namespace game {

/// The end of a friendly fight: who has won, and the damage of each general of both sides.
/// Argument 0: 1 if the player has won.
class PanelFriendFightResult final : public PanelBase {
 public:
  static constexpr DialogSpec spec = OverBattle(
      PanelName::PanelFriendFightResult, "Game/Friends/PanelFriendFightResult", Nomal, false);

 private:
  struct TeamColumn {
    TeamColumn(PartOwner* owner, const std::string& side)
        : name(owner, "Border/" + side + "Name"),
          verdict(owner, "Border/" + side + "Result"),
          generals(owner, "Border/" + side + "/PanelMove/Items") {}
    void Show(const std::string& lord, bool won, std::vector<Statistics::PersonStatistics> team);

    Part<Label> name;
    Part<PictureWidget> verdict;
    List<PanelStatisticsItem> generals;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  TeamColumn left{this, "Left"};
  TeamColumn right{this, "Right"};
};

}  // namespace game
