#pragma once
#include "features/campaign/model/ChapterInfo.h"

namespace game {

/// A chapter of the elite or the hell campaign.
struct EliteChapterInfo {
  static constexpr TableSpec spec{.name = "elite_chapter", .key = "id"};
  int id = 0;
  std::string name, desc, pic;
  int part = 0;
  int next_chapter = 0;  // 0 = this is the last
  int start_stage = 0;
  std::vector<ChapterReward> rewards;
  void Parse(Columns& row);
};

/// What a band of places in a part's star ranking is given.
struct EliteRankRewardInfo {
  static constexpr TableSpec spec{.name = "elite_rank_reward", .key = "id"};
  int id = 0;
  int part_id = 0;
  int start = 0, end = 0;  // its best and its worst place
  Items reward;
  int type = 0;  // 1 elite, 2 hell
  void Parse(Columns& row);
};

struct EliteRankRewardInfoList {
  static std::vector<EliteRankRewardInfo> GetPlist(int part_id, int ertype);
};

/// Returns the stage that follows one, in its chapter or the next; 0 at the end of the part.
int EliteStageAfter(int stageId);
/// Returns the stage to play next in a part whose last cleared stage is `lastStage`, or 0.
int NextEliteStage(int partId, int lastStage);

}  // namespace game
