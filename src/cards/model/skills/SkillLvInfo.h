#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A level of a general's skill: what reaching it costs and brings.
struct SkillLvInfo {
  static constexpr TableSpec spec{.name = "skill_lv", .keys = {"lv", "rebirth"}};
  int lv = 0;
  int need_point = 0, need_coin = 0;
  int add_score = 0;
  int need_lv = 0;  // of the general
  int rebirth = 0;
  std::string reset_get;  // the items that a reset returns
  void Parse(Columns& row) {
    row("lv", lv);
    row("need_point", need_point);
    row("need_coin", need_coin);
    row("add_score", add_score);
    row("need_lv", need_lv);
    row("rebirth", rebirth);
    row("reset_get", reset_get);
  }
};

struct SkilllvList {
  static std::optional<SkillLvInfo> GetSkillLvInfoByLv(int lv, int rebirth) {
    return Find<SkillLvInfo>(lv, rebirth);
  }
  /// Returns 0 for a rebirth without rows.
  static int GetMaxLv(int rebirth) {
    int highest = 0;
    for (const auto& row : Where(&SkillLvInfo::rebirth, rebirth))
      highest = std::max(highest, row.lv);
    return highest;
  }
};

}  // namespace game
