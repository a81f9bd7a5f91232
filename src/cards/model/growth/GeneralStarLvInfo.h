#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What a card gains by its stars: at one level, and by all up to it.
struct GeneralStarLvInfo {
  static constexpr TableSpec spec{.name = "general_star_lv", .key = "lv"};
  int lv = 0;
  int need_exp = 0, count_exp = 0;
  int show = 0;
  float red_add = 0, atk_add = 0;  // in percent, as they are shown
  int priority_add = 0;
  float count_red_add = 0, count_atk_add = 0;
  int count_priority_add = 0;
  void Parse(Columns& row) {
    constexpr float kParts = 100;
    row("lv", lv);
    row("need_exp", need_exp);
    row("count_exp", count_exp);
    row("show", show);
    row.Share("red_add", kParts, red_add);
    row.Share("atk_add", kParts, atk_add);
    row("priority_add", priority_add);
    row.Share("count_red_add", kParts, count_red_add);
    row.Share("count_atk_add", kParts, count_atk_add);
    row("count_priority_add", count_priority_add);
  }
};

struct GeneralStarLvInfoList {
  static std::optional<GeneralStarLvInfo> GeneralStarLvInfBylv(int lv) {
    return Find<GeneralStarLvInfo>(lv);
  }
};

}  // namespace game
