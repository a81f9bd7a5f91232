/*
 * Adapts MapStageDialog to elite and hell stages. The overrides tell the base how to find a stage,
 * whether it counts as a first clear and what battle to start, while the mode separates the two
 * final dialogs.
 */
#pragma once
#include "features/campaign/elite/EliteMode.h"
#include "features/campaign/stage/MapStageDialog.h"

namespace game {

/// A stage of the elite or the hell campaign.
class EliteStageDialog : public MapStageDialog {
 protected:
  // Both modes hand the same raid message to the base.
  explicit EliteStageDialog(const EliteMode& mode)
      : MapStageDialog(Msg::reqelitecommonraid), mode(mode) {}

 private:
  std::optional<StageOutline> FindStage(int id) const override;
  bool IsFirstClear() const override;
  PlayerData DescribeBattle() const override;

  const EliteMode& mode;
};

class PanelStageElites final : public EliteStageDialog {
 public:
  static constexpr DialogSpec spec = SpecOf(kEliteMode.stage, "Game/PveElites/PanelStageElites");
  PanelStageElites() : EliteStageDialog(kEliteMode) {}
};

class PanelStageHell final : public EliteStageDialog {
 public:
  static constexpr DialogSpec spec = SpecOf(kHellMode.stage, "Game/PveHell/PanelStageHell");
  PanelStageHell() : EliteStageDialog(kHellMode) {}
};

}  // namespace game
