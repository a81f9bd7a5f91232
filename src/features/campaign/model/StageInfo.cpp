/*
 * Turns rows of the part, stage and elite tables into structs and unpacks the columns that hold
 * lists as text. In those, "|" parts the entries and ":" the fields of an entry. StageInfo::Parse
 * keeps the limits and the show type in locals first and derives the card selector, the head count
 * and the two kind flags from them.
 */
#include "features/campaign/model/StageInfo.h"

namespace game {
namespace {

constexpr int kBossStage = 1, kOnceOnlyStage = 3;

/// Rewards that are only shown may leave out their number.
void ReadShownItems(Columns& row, const char* column, Items& items) {
  std::string text;
  row.Optional(column, text);
  for (const TextParts& item : TextParts::Entries(text, '|', ':', 2)) {
    items.emplace_back(item.Int(0), item.Int(1), item.Int(2));
  }
}

}  // namespace

void ReadNpcTeams(Columns& row, const char* column, NpcTeams& waves) {
  std::vector<std::string> texts;
  row(column, texts);
  // Waves are added to what the list holds, so it has to come in empty. "11:12|13:14:15" gives
  // {11, 12} and {13, 14, 15}.
  for (const std::string& wave : texts) waves.push_back(ParseInts(wave, ':'));
}

void PartInfo::Parse(Columns& row) {
  std::string next;
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("pic", pic);
  row("type", type);
  row("start_chapter", unlockChapter);
  row.Optional("next_part", next);
  row("show", show);
  // The first field is the country, the rest are parts: "1:2:3|2:4" opens parts 2 and 3 for
  // country 1, and part 4 for country 2.
  for (const TextParts& entry : TextParts::Entries(next, '|', ':', 1)) {
    UnlockPart& following = unlockParts.emplace_back(UnlockPart{entry.Int(0), {}});
    for (int i = 1; i < entry.Count(); ++i) following.part.push_back(entry.Int(i));
  }
}

std::vector<int> PartInfo::GetUnlockPart(int country) const {
  const auto found = std::ranges::find(unlockParts, country, &UnlockPart::country);
  // A country without an entry gets an empty list, which PveModel::UnlockPart ignores.
  return found == unlockParts.end() ? std::vector<int>() : found->part;
}

// The modulo drops the part: 10203 / 100 is 102, which leaves chapter 2, and 10203 % 100 is stage
// 3.
std::string PointName(int stageId) { return Format("{0}-{1}", stageId / 100 % 100, stageId % 100); }

void StageInfo::Parse(Columns& row) {
  std::string limits;
  int showType = 0;
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("bg_id", sceneId);
  row("chapter", chapter);
  row("pre_talk", preTalk);
  row("aft_talk", aftTalk);
  row("next_stage", nextStage);
  row("lv", needLv);
  row.Optional("show_npc", showNpc);
  ReadNpcTeams(row, "npc", npcTeams);
  row.Optional("help_npc", helpNpc);
  row.Optional("war_need", limits);
  ReadShownItems(row, "reward_show", rewards);
  ReadShownItems(row, "first_reward_show", first_rewards);
  row("need_action", needAction);
  row("max_num", maxNum);
  row.Optional("show_type", showType);
  row("bg_pos", posStr);
  ReadLimits(limits);
  // Both flags come from one value, so they are never true together; any other value makes a plain
  // stage.
  isBoss = showType == kBossStage;
  isOnce = showType == kOnceOnlyStage;
}

/// Reads "country:1,2|lv:10,40|num:3".
void StageInfo::ReadLimits(std::string_view text) {
  for (const TextParts& entry : TextParts::Entries(text)) {
    // The first entry creates the selector, even if it only sets limitCount. Text without entries
    // leaves it unset.
    CardSelector& selector = cardSelector ? *cardSelector : cardSelector.emplace();
    const std::string& what = entry.Text(0);
    // The value is split once more at commas, so "lv:10,40" gives lvMin 10 and lvMax 40. Quality
    // and level entries without exactly two values are skipped.
    const TextParts range(entry.Text(1), ',');
    if (what.starts_with("gender")) {
      selector.gender = entry.Int(1);
    } else if (what.starts_with("country")) {
      selector.country = ParseInts(entry.Text(1), ',');
    } else if (what.starts_with("qua") && range.Count() == 2) {
      selector.qltMin = range.Int(0);
      selector.qltMax = range.Int(1);
    } else if (what.starts_with("lv") && range.Count() == 2) {
      selector.lvMin = range.Int(0);
      selector.lvMax = range.Int(1);
    } else if (what.starts_with("num")) {
      limitCount = entry.Int(1);
    }
  }
}

bool StageInfo::allowFriendHelper() const {
  using enum PveType;
  const auto part = Find<PartInfo>(PartId());
  // A friend can't join where the stage brings its own NPC helper, nor where the part has no row.
  if (!part || hasNpcHelper()) return false;
  return part->type == Normal || part->type == Biography || part->type == CountryStory;
}

void ElitePartInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("pic", pic);
  row("country", country);
  row("start_chapter", start_chapter);
  row("start_need", start_need);
  row("type", type);
}

void EliteStageInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("bg_id", bg_id);
  row("chapter", chapter);
  // A 0 here sends EliteStageAfter on to the next chapter.
  row("next_stage", snext_stagehow);
  row("lv", lv);
  row.Optional("show_npc", showNpc);
  ReadNpcTeams(row, "npc", npcTeams);
  ReadShownItems(row, "reward_show", rewards);
  row("need_action", need_action);
  ReadShownItems(row, "first_reward_show", first_rewards);
  row("bg_pos", bg_pos);
}

}  // namespace game
