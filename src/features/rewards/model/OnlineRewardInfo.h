#pragma once
#include "app/tables/Tables.h"

namespace game {

/// One step of the rewards for staying online in the first days.
struct OnlineRewardInfo {
  static constexpr TableSpec spec{.name = "online_reward", .key = "id"};
  int day = 0;
  int num = 0;   // the step within the day, from 1
  int time = 0;  // minutes
  Items reward;
  std::string pic, desc;
  void Parse(Columns& row) {
    row("day", day);
    row("num", num);
    row("time", time);
    row("reward", reward);
    row.Optional("pic", pic);
    row.Optional("desc", desc);
  }
};

struct OnlineRewardInfoList {
  /// Returns 0 for an empty table.
  static int GetOnlineReardMaxDay() {
    int last = 0;
    for (const auto& row : All<OnlineRewardInfo>()) last = std::max(last, row.day);
    return last;
  }
};

}  // namespace game
