#pragma once
#include "battle/BattleRun.h"
#include "features/campaign/stage/MapStageDialog.h"

namespace game {

/// A stage of the normal campaign, opened from its map.
class PanelStage : public MapStageDialog {
 public:
  static constexpr DialogSpec spec = SpecOf(PanelName::PanelStage, "Game/Pve/PanelStage");
  explicit PanelStage(bool isByLink = false) : MapStageDialog(Msg::Reqcommonraid_Pb, isByLink) {}

 protected:
  std::optional<StageOutline> FindStage(int id) const override;
  bool IsFirstClear() const override;
  bool IsDoubled(const ItemData& drop) const override {
    return drop.type != ItemType::Exp && IsRewardDoubled();
  }
  PlayerData DescribeBattle() const override;
};

/// The same stage, opened by a link from anywhere. It stays open and follows its own battles.
/// Argument: the stage's id.
class PanelStage2 final : public PanelStage {
 public:
  static constexpr DialogSpec spec = SpecOf(PanelName::PanelStage2, "Game/Pve/PanelStage", false);
  PanelStage2() : PanelStage(true) {}

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;
  void StartFight() override;
  void OnWin(int star);
  void UpdateStar();

  BattleRun fight{this};
  Part<Object> mark{this, "Stage"}, boss{this, "Stage/Boss"}, bossNo{this, "Stage/BossNo"};
  Part<Label> labelIndex{this, "Stage/Label"};
  Parts<Object> stars{this, "Stage/Star_{0}", 0, 2};
};

}  // namespace game
