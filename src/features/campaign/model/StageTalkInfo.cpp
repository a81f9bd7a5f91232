/*
 * Reads the lines of a story from an XML table and picks out those for one side of a battle.
 * GetTalk chooses the table by the id, ReadTalk finds the group with that id and ReadTalkLine
 * turns its children into records. SortStageTalkInfos takes such a list by value, so the caller's
 * list stays whole and can be cut a second time.
 */
#include "features/campaign/model/StageTalkInfo.h"

#include "app/Toolkit.h"
#include "app/assets/AssetMgr.h"
#include "app/log/Debugger.h"
#include "features/campaign/model/PveModel.h"

namespace game {
namespace {

StageTalkInfo ReadTalkLine(const Xml& line) {
  const auto cell = [&](const char* column) {
    const auto child = line.Child(column);
    return child ? child->Text() : "";
  };
  return {.id = ToInt(cell("s_id")),
          .sort = ToInt(cell("sort")),
          .g_id = cell("g_id"),
          .content = cell("content"),
          .pos = ToInt(cell("pos")),
          .bg_id = cell("bg_id"),
          .music = cell("music"),
          .sound = cell("sound"),
          .show_g_name = cell("show_g_name"),
          .show_name = cell("show_name")};
}

StageTalkInfos ReadTalk(const std::string& table, int id, const char* complaint) {
  const auto root = Service<AssetMgr>().CreateXMLDocument(AssetType::DB, table);
  // A table that can't be loaded counts as one without groups, so both cases end at the log line
  // below.
  for (const Xml& group : root ? root->Children() : std::vector<Xml>()) {
    if (group.Get("id") != std::to_string(id)) continue;
    StageTalkInfos lines;
    for (const Xml& line : group.Children()) lines.push_back(ReadTalkLine(line));
    return lines;
  }
  Debugger::LogError(Format(complaint, id));
  return {};
}

}  // namespace

StageTalkInfos StageTalkInfoList::GetTalk(int id) {
  constexpr int kFirstOfNoStage = 1000001;
  // Smaller ids are stages, and their chapter names the table: chapter 3 reads stage_talk_3.
  if (id >= kFirstOfNoStage)
    return ReadTalk("stage_talk_battle", id, "stage_talk_battle中未找到stageTalk,stageId={0}");
  return ReadTalk(Format("stage_talk_{0}", PveModel::GetChapterIdByStageId(id)), id,
                  "未找到stageTalk,stageId={0}");
}

StageTalkInfos StageTalkInfoList::SortStageTalkInfos(StageTalkInfos lines, int stageSort) {
  constexpr int kBattle = 1000;
  // A line with sort 1000 exactly belongs to neither side, and a stageSort other than 1 or 2 keeps
  // nothing.
  std::erase_if(lines, [=](const StageTalkInfo& line) {
    return !(stageSort == 1 && line.sort < kBattle) && !(stageSort == 2 && line.sort > kBattle);
  });
  std::ranges::stable_sort(lines, {}, &StageTalkInfo::sort);
  return lines;
}

}  // namespace game
