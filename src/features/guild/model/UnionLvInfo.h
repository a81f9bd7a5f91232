#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A level of guilds.
struct UnionLvInfo {
  static constexpr TableSpec spec{.name = "union_lv", .key = "lv"};
  int lv = 0;
  int need_exp = 0;   // fills this level's bar
  int max_num = 0;    // members
  int max_acion = 0;  // action points
  void Parse(Columns& row) {
    row("lv", lv);
    row("need_exp", need_exp);
    row("max_num", max_num);
    row("max_action", max_acion);
  }
};

}  // namespace game
