#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What is given once somebody on the server has cleared a stage.
struct FirstKillRewardInfo {
  static constexpr TableSpec spec{.name = "stage_frist_reward", .key = "s_id"};
  int s_id = 0;
  int country = 0;  // whose players see the row
  std::string pic;
  Items all_reward;   // for everybody
  Items user_reward;  // for the first

  void Parse(Columns& row) {
    row("s_id", s_id);
    row("country", country);
    row("pic", pic);
    row("all_reward", all_reward);
    row("user_reward", user_reward);
  }
};

struct FirstKillRewardList {
  static std::vector<FirstKillRewardInfo> GetListInfoByType(int country) {
    return Where(&FirstKillRewardInfo::country, country);
  }
};

}  // namespace game
