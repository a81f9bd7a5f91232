#pragma once
#include "engine/base/WhileAlive.h"
#include "features/campaign_map/model/BattleModel.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The outcome of a fight on the campaign map, or of the whole run. It reports it to the server
/// and shows what that pays. Arguments: the `BattleResultType`; for a run also the names of its
/// difficulty and team, and the team's number.
class PanelBattleResult final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBattleResult,
                                   .skin = "Game/Battle/BattleResult/PanelBattleResult",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

  /// Runs once the dialog and the battle have closed, if the owner still lives.
  void OnConfirm(Owner& owner, std::function<void()> run) {
    clickCallBack = WhileAlive(&owner, std::move(run));
  }

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  bool IsOfFight() const;
  bool IsGood() const;
  void ShowWarWinStar();
  void ReportFight();
  void TakeRewards(const Resendbattlewar_Pb* reply);
  void Robot();
  void ConfirmResult();
  void EndPlayer();

  BattleResultType type{};
  bool isReported = false;
  std::function<void()> clickCallBack;

  Part<Object> top{this, "Top"}, center{this, "Center"}, btn{this, "Btn"};
  Part<Object> whup{this, "Top/Whup"}, beat{this, "Top/Beat"}, fail{this, "Top/Fail"},
      winT{this, "Top/Win"}, lose{this, "Top/Lose"};
  Part<Object> team{this, "Top/Team"}, girl{this, "Center/Girl"}, girlCry{this, "Center/GirlCry"};
  Part<Label> difficulty{this, "Top/Team/Label"}, teamName{this, "Top/Team/beatName"},
      hint{this, "Top/Fail/hint"};
  Part<Sprite> teamMark{this, "Top/Team/beatTeam"};
  Parts<Object> stars{this, "Top/Win/Star_{0}", 0, 2},
      starEffects{this, "Top/Win/StarEff_{0}", 0, 2};
  ItemStrip items{this, "Center/Items", {.perLine = 5, .pivot = Pivot::Center}};
};

}  // namespace game
