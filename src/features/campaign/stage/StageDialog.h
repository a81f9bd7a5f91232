#pragma once
#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"
#include "features/campaign/Requests.h"
#include "features/campaign/model/StageRules.h"
#include "features/shared/StageFoes.h"

namespace game {

/// Returns the stars that a won battle has reported.
int StarsOf(const BattleEnd& end);

/// What every dialog of a stage has: its foes, the sweep tickets and the two sweep buttons.
class StageDialog : public PanelBase {
 public:
  /// Starts a battle. The scene behind the dialog hands it over, since it follows the battle.
  using Play = std::function<void(PlayerData)>;

 protected:
  explicit StageDialog(SweepRequest sweepRequest) : sweepRequest(sweepRequest) {}

  void OnInitSkinDone() override;
  /// With a distance, the foes' levels show how far the stage is above the player.
  void UpdateGeneral(std::optional<int> lvDistance = {});
  /// Returns false, and offers some, if the player lacks the stamina for a battle.
  bool HasStamina() const;

  /// Returns nothing until the server has told what the player has of the stage.
  virtual std::optional<StageRecord> Record() const = 0;
  virtual void OnSwept(int) {}  // with their number

  std::optional<StageOutline> stageInfo;

 private:
  void StartRaids(bool isTen);
  void TakeRaids(const Rescommonraid_Pb& reply);

  const SweepRequest sweepRequest;
  bool isSweeping = false;

  Part<Label> mRaidsNumsLabel{this, "Raids/RaidsNums"};
  StageFoes enemys{this};
};

}  // namespace game
