/*
 * Keeps the open parts with the last stage passed in each, and answers from them which stages are
 * passed or unlocked. UpdatePartModel replaces the list and UnlockPart adds to it; both sort
 * before they raise their event, so listeners find the list in display order. PassStage only moves
 * progress forward.
 */
#include "features/campaign/model/PveModel.h"

#include "net/messages/Campaign.pb.h"

namespace game {

std::shared_ptr<PartModel> PveModel::GetPartModel(int partId) const {
  const auto found = std::ranges::find(partModelList, partId, &PartModel::id);
  return found == partModelList.end() ? nullptr : *found;
}

PveModel::PartModels PveModel::GetPartModelListByType(PveType type) const {
  PartModels parts = partModelList;
  std::erase_if(parts, [=](auto& part) { return !part->partInfo || part->partInfo->type != type; });
  return parts;
}

bool PveModel::CheckStagePassed(int stageId) const {
  const auto part = GetPartModel(GetPartIdByStageId(stageId));
  // This relies on ids that grow along a part: with 10203 as the last stage, 10105 counts as
  // passed and 10204 does not.
  return part && part->lastStage >= stageId;
}

bool PveModel::CheckStageUnlocked(int stageId) const {
  const auto part = GetPartModel(GetPartIdByStageId(stageId));
  if (!part) return false;
  if (part->lastStage >= stageId) return true;
  if (part->lastStage != 0) {
    const StageInfo* last = StageInfoList::GetStageInfo(part->lastStage);
    // The table names the follower, so it need not be the next number.
    return last && last->nextStage == stageId;
  }
  if (!part->partInfo) return false;
  // Nothing is passed yet, so only the start of the part's first chapter is open.
  const ChapterInfo* first = ChapterInfoList::GetChapterInfo(part->partInfo->unlockChapter);
  return first && first->startStage == stageId;
}

void PveModel::UpdatePartModel(const ProtocolBuf::Resgetpart_Pb& reply) {
  partModelList.clear();
  for (const ProtocolBuf::Part& record : reply.part()) {
    // These are new objects; a PartModel that somebody held from before no longer belongs to the
    // list.
    partModelList.push_back(std::make_shared<PartModel>(record.p_id()));
    partModelList.back()->lastStage = record.last_stage();
  }
  Sort();
  onUpdatePartModel.Raise();
}

void PveModel::UnlockPart(const std::vector<int>& ids) {
  if (ids.empty()) return;
  for (const int id : ids) {
    // A part that is already open keeps its object and its progress, though the event still names
    // it.
    if (!GetPartModel(id)) partModelList.push_back(std::make_shared<PartModel>(id));
  }
  Sort();
  onUnlockPart.Raise(ids);
}

void PveModel::PassStage(int stageId) {
  const auto part = GetPartModel(GetPartIdByStageId(stageId));
  if (!part || part->lastStage >= stageId) return;
  part->lastStage = stageId;
  LastStageChange(part->id, stageId);
}

void PveModel::Sort() {
  // Parts without a table row sort as 0, and parts with equal places keep the order in which they
  // were added.
  std::ranges::stable_sort(partModelList, {},
                           [](auto& part) { return part->partInfo ? part->partInfo->show : 0; });
}

}  // namespace game
