#pragma once
#include "features/campaign_map/model/BattleTables.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The name of a difficulty with its lowest level.
std::string DifficultyText(int difficulty, int level);

/// The teams of a campaign. Arguments: the campaign and the difficulty.
class PanelSelectTeam final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelSelectTeam,
                                   .skin = "Game/Battle/BattleSet/PanelSelectTeam",
                                   .maskStyle = BlackAlpha};
  /// Called with the team's number, from 1, and the first letter of its name.
  std::function<void(int, const std::string&)> selectCallBack;

 private:
  struct TeamButton : Row {
    Part<Sprite> seal{this, "Seal"};
    Part<Label> letter{this, "lbl"}, name{this, "name"};
    ItemStrip rewards{this,
                      "Reward/tranReward",
                      {.scale = 0.75f, .perLine = 5, .showNum = false, .pivot = Pivot::Center}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Copies<TeamButton> btnTeams{this, "grid"};
};

/// What each point of a route yields, by team. Arguments: the campaign, the difficulty and its
/// lowest level.
class PanelBattleReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBattleReward,
                                   .skin = "Game/Battle/BattleSet/PanelBattleReward",
                                   .maskStyle = BlackAlpha};

 private:
  struct BattleRewardItem : Row {
    Part<Label> name{this, "Name"};
    Part<Sprite> icon{this, "Icon"};
    ItemStrip rewards{this, "List", {.scale = 0.8f, .perLine = 0}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowTeam(int tab);

  std::vector<std::string> teams;
  Part<Label> warLbl{this, "WarName"}, diffLbl{this, "DiffLv"};
  Tabs tabs{this, "PanelBattleReward", {"Tab/Btn1", "Tab/Btn2", "Tab/Btn3"}};
  List<BattleRewardItem> wrap{this, "ItemView/Items"};
};

}  // namespace game
