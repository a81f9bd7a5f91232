#pragma once
#include "features/campaign/model/StageInfo.h"

namespace game {

/// A star box of a chapter.
struct ChapterReward {
  int star = 0;  // stars that the chapter must have reached
  Items itemDatas;
};

/// Reads "stars:kind,id,count;kind,id,count|stars:..."; "" and "0" hold no box.
std::vector<ChapterReward> ParseChapterRewards(std::string_view text);

/// A run of stages on one map. A stage's id is its chapter's * 100 + its number.
struct ChapterInfo {
  static constexpr TableSpec spec{.name = "chapter", .key = "id", .cacheAll = true};

  int id = 0;
  std::string name, desc, pic;
  PveType type = PveType::Normal;
  int part = 0;
  int startStage = 0;
  int nextChapter = 0;
  std::vector<ChapterReward> rewards;  // the last box asks for all of the chapter's stars
  int show = 0;                        // its place in lists
  std::string open_day;                // of a daily expedition: weekdays joined by "|"
  int war_num = 0;                     // of a daily expedition: fights a day
  void Parse(Columns& row);
};

struct ChapterInfoList {
  static const ChapterInfo* GetChapterInfo(int id) { return Find<ChapterInfo>(id); }
  static std::vector<const ChapterInfo*> GetChapterInfoByPartId(int id) {
    return Where(&ChapterInfo::part, id);
  }
  static std::vector<const ChapterInfo*> GetChapterInfoByType(PveType type) {
    return Where(&ChapterInfo::type, type);
  }
};

}  // namespace game
