/*
 * Reads chapter rows and unpacks their star boxes with a parser that elite chapters use too.
 */
#include "features/campaign/model/ChapterInfo.h"

#include "app/text/PackedItems.h"

namespace game {

std::vector<ChapterReward> ParseChapterRewards(std::string_view text) {
  std::vector<ChapterReward> boxes;
  for (const TextParts& box : TextParts::Entries(text, '|', ':', 1)) {
    // "10:1,2,3;1,4,5|20:1,2,6" gives a box of two items for 10 stars and a box of one item for
    // 20.
    boxes.push_back({.star = box.Int(0), .itemDatas = ParsePackedItems(box.Text(1), ';', ',')});
  }
  return boxes;
}

void ChapterInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row("desc", desc);
  row("pic", pic);
  row("type", type);
  row("part", part);
  row("start_stage", startStage);
  row("next_chapter", nextChapter);
  std::string boxes;
  row("reward", boxes);
  rewards = ParseChapterRewards(boxes);
  row("show", show);
  row("open_day", open_day);
  row("war_num", war_num);
}

}  // namespace game
