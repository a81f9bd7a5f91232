#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What a level of the player brings.
struct UserLvInfo {
  static constexpr TableSpec spec{.name = "user_lv", .key = "lv", .cacheAll = true};
  int lv = 0;
  int needExp = 0;    // to reach this level, counted from the level below
  int maxAction = 0;  // stamina grows up to here
  int gsNum = 0;      // places in the card bag
  int friendNum = 0;
  int getAction = 0;  // stamina given at this level
  void Parse(Columns& row) {
    row("lv", lv);
    row("need_exp", needExp);
    row("max_action", maxAction);
    row("g_s_num", gsNum);
    row("friend_num", friendNum);
    row("get_action", getAction);
  }
};

}  // namespace game
