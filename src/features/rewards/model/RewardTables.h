#pragma once
// The tables of the hubs' pages and of the lucky cat.
#include "app/Toolkit.h"

namespace game {

/// A reward of one of the rankings of the opening week.
struct RankingRewardInfo {
  enum Type { Threshold = 1, Bracket = 2 };

  int id = 0;
  Type type{};
  std::vector<int> need;  // the value to reach, or the first and the last rank
  Items reward;
  Items leader_reward;  // only guilds have a leader

  void Parse(Columns& row) {
    row("id", id);
    row("type", type);
    row("need", need);
    row("reward", reward);
  }

  int First() const { return need.empty() ? 0 : need.front(); }
  int Last() const { return need.empty() ? 0 : need.back(); }
};

struct CorpsScoreRewardInfo : RankingRewardInfo {
  static constexpr TableSpec spec{.name = "activity_corps_score", .key = "id"};
};

struct StarLvRewadInfo : RankingRewardInfo {
  static constexpr TableSpec spec{.name = "activity_star_num", .key = "id"};
};

struct UnionLvRewadInfo : RankingRewardInfo {
  static constexpr TableSpec spec{.name = "activity_union_lv", .key = "id"};

  void Parse(Columns& row) {
    RankingRewardInfo::Parse(row);
    row("leader_reward", leader_reward);
  }
};

/// What a count of something earns.
struct CountReward {
  int num = 0;
  Items reward;

  void Parse(Columns& row) {
    row("num", num);
    row("reward", reward);
  }
};

/// A reward for so many group skills.
struct SkillsRewardInfo : CountReward {
  static constexpr TableSpec spec{.name = "skills_reward", .key = "num"};
};

/// A reward for so many purchases from the lucky cat.
struct buy_coin_rewardInfo : CountReward {
  static constexpr TableSpec spec{.name = "buy_coin_reward", .key = "num"};
};

/// A reward for so many invited friends.
struct InviteReward : CountReward {
  static constexpr TableSpec spec{.name = "invite_reward", .key = "num"};
};

/// The gold that the growth plan pays at a level.
struct LvreturnGoldInfo {
  static constexpr TableSpec spec{.name = "lv_return_gold", .key = "lv"};

  int lv = 0;
  std::string reward;

  void Parse(Columns& row) {
    row("lv", lv);
    row("reward", reward);
  }
};

/// The reward for reaching a level in time.
struct UpgradeAwardInfo {
  static constexpr TableSpec spec{.name = "go_lv_reward", .key = "lv"};

  int lv = 0;
  int need_time = 0;  // hours after the registration
  Items reward;

  void Parse(Columns& row) {
    row("lv", lv);
    row("need_time", need_time);
    row("reward", reward);
  }
};

/// The reward of one login day on a new server.
struct NewOpenRewardInfo {
  static constexpr TableSpec spec{.name = "open_server_reward", .key = "id"};

  int day = 0;
  Items reward;

  void Parse(Columns& row) {
    row("day", day);
    row("reward", reward);
  }
};

/// A kind of deed that an event counts.
struct ActivityCountNumInfo {
  static constexpr TableSpec spec{.name = "activity_count_num_event", .key = "open_lv"};

  std::string condition;  // the server's name for it
  std::string name;       // the title of its rows
  std::string desc;       // the label of its page
  std::string pic;
  int unlock_id = 0;
  std::string go_show;  // the link to where it is done

  void Parse(Columns& row) {
    row("condition", condition);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("unlock_id", unlock_id);
    row.Optional("go_show", go_show);
  }
};

struct ActivityCountNumInfoList {
  static std::optional<ActivityCountNumInfo> GetInfoByCondition(const std::string& condition) {
    const auto rows = Where(&ActivityCountNumInfo::condition, condition);
    return rows.empty() ? std::nullopt : std::optional(rows.front());
  }
};

/// One spin of the turntable.
struct ActivityLuckyInfo {
  static constexpr TableSpec spec{.name = "activity_lucky_dial", .key = "num"};

  int num = 0;  // from 1
  int need_gold = 0, need_vip_lv = 0;
  int best_get = 0;
  std::string reward;  // "sector:gold|..."

  void Parse(Columns& row) {
    row("num", num);
    row("need_gold", need_gold);
    row("need_vip_lv", need_vip_lv);
    row("best_get", best_get);
    row("reward", reward);
  }

  /// Returns 0 for a sector that the row does not name.
  int GoldIn(int sector) const {
    for (const TextParts& entry : TextParts::Entries(reward)) {
      if (entry.Int(0) == sector) return entry.Int(1);
    }
    return 0;
  }
};

}  // namespace game
