#pragma once
#include "app/tables/Tables.h"

namespace game {

/// One of the daily errands. The server counts; no rule of the client reads the condition.
struct ErrandInfo {
  static constexpr TableSpec spec{.name = "errand", .key = "id"};
  int id = 0;
  std::string name, condition, condition_value;
  int type = 0;
  std::string reward;
  std::string go_show;  // the link of its "go" button; empty = no button
  int unlockId = 0;     // 0 = open to all
  std::string icon;
  int liveness = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("condition", condition);
    row("condition_value", condition_value);
    row("type", type);
    row("reward", reward);
    row.Optional("go_show", go_show);
    row("unlock_id", unlockId);
    row("icon", icon);
    row("liveness", liveness);
  }
};

/// A chest that the day's liveness opens.
struct LivenessInfo {
  static constexpr TableSpec spec{.name = "liveness_reward_list", .key = "id"};
  int id = 0;
  int level = 0;  // the lowest player level of its group
  int need_liveness = 0;
  std::string rewards;

  void Parse(Columns& row) {
    row("id", id);
    row("level", level);
    row("need_liveness", need_liveness);
    row("reward", rewards);
  }
};

struct LivenessInfoList {
  /// Returns the chests of a player's level, by rising threshold. Below all groups he gets the
  /// lowest.
  static std::vector<LivenessInfo> GetInfoByLv(int lv);
};

}  // namespace game
