/*
 * Looks up a stage of either mode in the EliteStageInfo table and turns it into the data that
 * starts its battle.
 */
#include "features/campaign/elite/EliteStageDialog.h"

#include "features/campaign/model/PveElitesModel.h"

namespace game {

std::optional<StageOutline> EliteStageDialog::FindStage(int id) const {
  const auto row = game::Find<EliteStageInfo>(id);
  return row ? std::optional<StageOutline>(*row) : std::nullopt;
}

bool EliteStageDialog::IsFirstClear() const {
  return stageInfo->id == GetModel<PveElitesModel>().laststage;
}

PlayerData EliteStageDialog::DescribeBattle() const {
  // Copied into shared ownership, so the battle data can keep the row after this dialog is gone.
  const auto row =
      std::make_shared<const EliteStageInfo>(*game::Find<EliteStageInfo>(stageInfo->id));
  // Decides which set of fields is filled; the fields of the other mode keep their defaults.
  const bool isHell = mode.battle == PlayerType::PveNormalHell;
  PlayerData battle(mode.battle, row->bg_id);
  battle.pveStar = stage->num;
  (isHell ? battle.pveHellStageInfo : battle.pveEliteStageInfo) = row;
  (isHell ? battle.hellId : battle.eilteId) = row->id;
  (isHell ? battle.hellPartId : battle.eiltePartId) = GetModel<PveElitesModel>().nowpid;
  return battle;
}

}  // namespace game
