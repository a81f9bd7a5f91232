/*
 * Reads elite chapters and ranking rewards, and finds the stage that follows another, across
 * chapter borders too. NextEliteStage starts from a part's progress: after a cleared stage it asks
 * EliteStageAfter, otherwise it takes the start of the part's first chapter. A missing row gives
 * 0, the same answer as the end of the part.
 */
#include "features/campaign/model/EliteInfo.h"

namespace game {

void EliteChapterInfo::Parse(Columns& row) {
  std::string boxes;
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("pic", pic);
  row("part", part);
  row("next_chapter", next_chapter);
  row("start_stage", start_stage);
  row.Optional("reward", boxes);
  rewards = ParseChapterRewards(boxes);
}

void EliteRankRewardInfo::Parse(Columns& row) {
  row("id", id);
  row("part_id", part_id);
  row("start", start);
  row("end", end);
  row("reward", reward);
  row("type", type);
}

std::vector<EliteRankRewardInfo> EliteRankRewardInfoList::GetPlist(int part_id, int ertype) {
  auto bands = Where(&EliteRankRewardInfo::type, ertype);
  // The table lookup matches one column, so the part is filtered afterwards.
  std::erase_if(bands, [=](const EliteRankRewardInfo& band) { return band.part_id != part_id; });
  return bands;
}

namespace {

int StartOfEliteChapter(int chapterId) {
  const auto chapter = Find<EliteChapterInfo>(chapterId);
  return chapter ? chapter->start_stage : 0;
}

}  // namespace

int EliteStageAfter(int stageId) {
  const auto stage = Find<EliteStageInfo>(stageId);
  if (!stage) return 0;
  if (stage->snext_stagehow != 0) return stage->snext_stagehow;
  const auto chapter = Find<EliteChapterInfo>(stage->chapter);
  // The last stage of a chapter leads to the start of the next one.
  return chapter ? StartOfEliteChapter(chapter->next_chapter) : 0;
}

int NextEliteStage(int partId, int lastStage) {
  if (lastStage != 0) return EliteStageAfter(lastStage);
  const auto part = Find<ElitePartInfo>(partId);
  return part ? StartOfEliteChapter(part->start_chapter) : 0;
}

}  // namespace game
