#pragma once
#include "app/tables/Tables.h"

// The rows of the star mansion and of the star boss.
namespace game {

/// A constellation: a run of mansions with consecutive ids.
struct StarSeriesInfo {
  static constexpr TableSpec spec{.name = "star_series", .key = "id"};
  int id = 0;  // from 1, without gaps
  std::string name, pic;
  int s_m_id = 0;  // its first mansion
  void Parse(Columns& row);
};

/// Seven stars. It is opened with items.
struct StarMansionInfo {
  static constexpr TableSpec spec{.name = "star_mansion", .key = "id"};
  int id = 0;
  std::string name, pic;
  int series_id = 0, next_id = 0, ini_node_id = 0;
  Items need_prop;
  std::string add_eft;  // "effect:value"; "0" or empty = no bonus
  int add_score = 0, add_priority = 0;
  std::string
      add_star_boss_general;  // more places in the star boss's line-up; "0" or empty = no more
  void Parse(Columns& row);
};

/// One star of a mansion.
struct StarNodeInfo {
  static constexpr TableSpec spec{.name = "star_node", .key = "id"};
  int id = 0;
  std::string name, pic;
  int mansion_id = 0, next_id = 0;
  int need = 0;         // star souls
  std::string add_eft;  // "effect:value|..."
  int add_score = 0;
  void Parse(Columns& row);
};

struct StarSoulBossInfo {
  static constexpr TableSpec spec{.name = "star_soul_boss", .key = "id"};
  int id = 0;
  std::string name;
  int next_id = 0, npc_id = 0;
  int64_t npc_red = 0;  // his life
  int num = 0;          // star souls a minute
  void Parse(Columns& row);
};

/// What can be bought to raise the damage or the yield for a while.
struct StarSoulHelpInfo {
  static constexpr TableSpec spec{.name = "star_soul_help", .key = "id"};
  static constexpr int kDamage = 1, kYield = 2;  // the only ids

  int id = 0;
  std::string name;
  int type = 0;
  int value = 0;  // percent of the plain rate
  int time = 0;   // minutes that a purchase adds
  ItemData need_prop;
  std::vector<int> gold_m7b;  // growth factor, first price, highest price
  std::string pic;
  int max_num = 0;  // purchases
  void Parse(Columns& row);

  /// Returns the price after so many purchases; nothing if the row lacks one of the three numbers.
  std::optional<int> GoldPrice(int purchases) const;
};

struct StarSeriesInfoList {
  static auto GetStarSeriesById(int id) { return Find<StarSeriesInfo>(id); }
  static auto GetAll() { return All<StarSeriesInfo>(); }
};

struct StarMansionInfoList {
  static auto GetStarMansionById(int id) { return Find<StarMansionInfo>(id); }
  static auto GetStarMansionBySid(int sid) { return Where(&StarMansionInfo::series_id, sid); }
  static auto GetAll() { return All<StarMansionInfo>(); }
};

struct StarNodeInfoList {
  static auto GetStarNodeById(int id) { return Find<StarNodeInfo>(id); }
  static auto GetStarNodeByMid(int mid) { return Where(&StarNodeInfo::mansion_id, mid); }
  static auto GetAll() { return All<StarNodeInfo>(); }
};

struct StarSoulBossInfoList {
  static auto GetStarSoulBossInfoById(int id) { return Find<StarSoulBossInfo>(id); }
  static auto GetAllStarSoulBossList() { return All<StarSoulBossInfo>(); }
};

struct StarSoulHelpInfoList {
  static auto GetStarSoulHelpInfoById(int id) { return Find<StarSoulHelpInfo>(id); }
  static auto GetAllStarSoulHelpList() { return All<StarSoulHelpInfo>(); }
};

}  // namespace game
