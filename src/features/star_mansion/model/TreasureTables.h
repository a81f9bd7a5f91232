/*
 * Declares the row types of the treasure hunt and the lookups over their tables. Each row type
 * names its table and key in spec and fills itself in Parse; the list types hold no data and only
 * pass queries on to Find, All and Where. Stages tie the rest together: teams refer to them by
 * s_id, and a chest's prizes lie in the stage row itself.
 */
#pragma once
#include "engine/base/Vectors.h"
#include "features/star_mansion/model/TreasureNpcInfo.h"

// The rows of the treasure hunt.
namespace game {

struct TreasureStageInfo {
  static constexpr TableSpec spec{.name = "treasure_stage", .key = "id"};
  // Parse reads the table's number straight into this type, so the values must match those in the
  // type column.
  enum Type { Fight = 1, Chest = 2 };

  // PanelKMBox takes id + 1 as the next stage and compares the id with the number of rows, so ids
  // must run from 1 without gaps.
  int id = 0;
  std::string name;
  Type type = Fight;
  std::string pic, war_reward;
  Items box_reward;  // in the order of the chest's slots
  int box_base_price = 0;
  std::string show_reward;
  Vector2 bg_pos{0};  // on the map
  void Parse(Columns& row);
};

/// What supplies buy for the next fight.
struct TreasureBuffInfo {
  static constexpr TableSpec spec{.name = "treasure_buff", .key = "id"};
  int id = 0;
  std::string name, desc, pic, eft;
  int need = 0;
  void Parse(Columns& row);
};

/// A prize that the server may deal in the raffle.
struct TreasureRaffleInfo {
  static constexpr TableSpec spec{.name = "treasure_raffle", .key = "id"};
  int id = 0;
  int item_type = 0, item_id = 0;
  int min_lv = 0, max_lv = 0;
  // Kept as the table's text; Parse makes no number of it.
  std::string num;
  int rand = 0, type = 0;
  void Parse(Columns& row);
};

struct TreasureStageInfoList {
  static auto GetTreasureStageById(int id) { return Find<TreasureStageInfo>(id); }
  static auto GetTreasureStageInfoList() { return All<TreasureStageInfo>(); }
  static auto GetTreasureStageInfoListByType(TreasureStageInfo::Type type) {
    return Where(&TreasureStageInfo::type, type);
  }
};

struct TreasureNpcInfoList {
  static auto GetTreasureNpcById(int id) { return Find<TreasureNpcInfo>(id); }
  static std::optional<TreasureNpcInfo> GetTreasureNpcBySId(int stage);
  static auto GetTreasureNpcInfoList() { return All<TreasureNpcInfo>(); }
};

struct TreasureBuffInfoList {
  static auto GetTreasureBuffById(int id) { return Find<TreasureBuffInfo>(id); }
  static auto GetTreasureBuffInfoList() { return All<TreasureBuffInfo>(); }
};

struct TreasureRaffleInfoList {
  static auto GetTreasureRaffleById(int id) { return Find<TreasureRaffleInfo>(id); }
  static auto GetTreasureRaffleInfoList() { return All<TreasureRaffleInfo>(); }
};

}  // namespace game
