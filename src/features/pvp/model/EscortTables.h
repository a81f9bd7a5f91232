#pragma once
#include "app/Toolkit.h"

namespace game {

/// A kind of carriage.
struct CarryCarriageInfo {
  static constexpr TableSpec spec{.name = "carry_carriage", .key = "id"};

  int id = 0;
  std::string name, pic, range, atk_reward;
  int atk_exp = 0, exp = 0;  // escort experience for a robber, and for the owner
  int need_time = 0;         // seconds
  Items change_reward;       // of which robbers take a share
  Items reward;
  int qua = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("range", range);
    row("atk_reward", atk_reward);
    row("atk_exp", atk_exp);
    row("exp", exp);
    row("need_time", need_time);
    row("change_reward", change_reward);
    row("reward", reward);
    row("qua", qua);
  }

  /// All that it brings its owner.
  Items Rewards() const;
  /// What a robber gets who takes so many percent.
  Items Loot(int percent) const;
};

struct CarryCarriageListInfo {
  // Both return -1 if there is no such quality: the highest, and the one below it.
  static int GetMaxHorseLv();
  static int GetSecondMaxLv();
};

/// A level of the escort.
struct CarryLvInfo {
  static constexpr TableSpec spec{.name = "carry_lv", .key = "lv"};

  int lv = 0, need_exp = 0;
  std::string name;
  int skill = 0;  // the talent points that it brings

  void Parse(Columns& row) {
    row("lv", lv);
    row("need_exp", need_exp);
    row("name", name);
    row("skill", skill);
  }
};

/// What a band of the escort's daily ranking is given.
struct CarryRankRewardInfo {
  static constexpr TableSpec spec{.name = "carry_rank_reward", .key = "id"};

  int id = 0;
  int rankStrat = 0, rankEnd = 0;
  Items rewardList;

  void Parse(Columns& row) {
    std::string rank;
    row("id", id);
    row("rank", rank);
    row("reward", rewardList);
    const TextParts band(rank, '|');
    rankStrat = band.Int(0);
    rankEnd = band.Int(1);
  }
};

/// A talent of the escort.
struct CarryTalentInfo {
  static constexpr TableSpec spec{.name = "carry_talent_eft", .key = "id"};

  int id = 0;
  std::string name, pic;
  int talent = 0;  // its type, whose points pay for it
  int max_lv = 0;  // below 1 = no limit
  int eft_id = 0, add_value = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("talent", talent);
    row("max_lv", max_lv);
    row("eft_id", eft_id);
    row("add_value", add_value);
  }
  bool IsHighest(int level) const { return max_lv >= 1 && level >= max_lv; }
};

/// One of the four types of talents.
struct CarryTalentTypeInfo {
  static constexpr TableSpec spec{.name = "carry_talent", .key = "id"};

  int id = 0;
  std::string name;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
  }
};

}  // namespace game
