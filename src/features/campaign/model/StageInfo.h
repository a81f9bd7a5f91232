#pragma once
#include "app/tables/Tables.h"
#include "cards/model/choosing/CardSelector.h"

namespace game {

enum class PveType { Normal = 1, Biography, EveryDayCampaigns, RankCampaigns, CountryStory };

/// The NPC ids of each wave. A table writes them as "11:12|13:14:15".
using NpcTeams = std::vector<std::vector<int>>;
void ReadNpcTeams(Columns& row, const char* column, NpcTeams& waves);

/// A run of chapters. A chapter's id is its part's * 100 + its number.
struct PartInfo {
  static constexpr TableSpec spec{.name = "part", .key = "id"};

  /// The parts that follow for the players of one country.
  struct UnlockPart {
    int country = 0;
    std::vector<int> part;
  };

  int id = 0;
  std::string name, desc, pic;
  PveType type = PveType::Normal;
  int unlockChapter = 0;  // its first
  std::vector<UnlockPart> unlockParts;
  int show = 0;  // its place in lists
  void Parse(Columns& row);

  /// Returns the parts that follow for a country's players.
  std::vector<int> GetUnlockPart(int country) const;
};

struct PartInfoList {
  static std::optional<PartInfo> GetPartInfo(int key) { return Find<PartInfo>(key); }
};

/// A stage as the player knows it, by the numbers of chapter and stage: "2-3" for 10203.
std::string PointName(int stageId);

/// One battle of the campaign, a biography or an expedition.
struct StageInfo {
  static constexpr TableSpec spec{
      .name = "stage_{0}", .key = "id", .shard = [](int id) { return id / 100; }};

  int id = 0;  // its chapter's * 100 + its number
  std::string name, desc;
  int sceneId = 0;
  int chapter = 0;
  bool preTalk = false, aftTalk = false;  // a story is told before, and after a win
  int nextStage = 0;
  int needLv = 0;
  std::vector<int> showNpc;  // the foes that its dialog shows, the boss last
  NpcTeams npcTeams;
  int helpNpc = 0;                           // who joins the player; 0 = nobody
  std::optional<CardSelector> cardSelector;  // who may take part
  int limitCount = 0;                        // how many; 0 = no limit
  Items rewards, first_rewards;
  int needAction = 0;
  int maxNum = 0;  // fights a day
  bool isBoss = false, isOnce = false;
  std::string posStr;  // "x,y" on the chapter's map
  void Parse(Columns& row);

  int PartId() const { return id / 10000; }
  std::string pointName() const { return PointName(id); }
  bool hasNpcHelper() const { return helpNpc != 0; }
  bool hasLimitCount() const { return limitCount != 0; }
  bool allowFriendHelper() const;

 private:
  void ReadLimits(std::string_view text);
};

struct StageInfoList {
  static const StageInfo* GetStageInfo(int key) { return Find<StageInfo>(key); }
  /// Returns an empty list for a chapter without a table.
  static std::vector<const StageInfo*> GetStageInfoByChapterId(int chapterId) {
    return All<StageInfo>(chapterId);
  }
};

/// A part of the elite or the hell campaign. It admits the generals of one country.
struct ElitePartInfo {
  static constexpr TableSpec spec{.name = "elite_part", .key = "id"};
  int id = 0;
  std::string name, desc, pic;
  int country = 0;
  int start_chapter = 0;
  std::string start_need;
  int type = 0;  // 1 elite, 2 hell
  void Parse(Columns& row);
};

/// One battle of the elite or the hell campaign.
struct EliteStageInfo {
  static constexpr TableSpec spec{.name = "elite_stage", .key = "id"};
  int id = 0;
  std::string name, desc;
  int bg_id = 0;
  int chapter = 0;
  int snext_stagehow = 0;  // the next stage of the chapter; 0 = this is the last
  int lv = 0;
  std::vector<int> showNpc;
  NpcTeams npcTeams;
  Items rewards, first_rewards;
  int need_action = 0;
  std::string bg_pos;
  void Parse(Columns& row);
};

}  // namespace game
