#pragma once
#include "app/tables/Tables.h"

namespace game {

/// Goods that a carriage takes along.
struct CarrySuppliesInfo {
  static constexpr TableSpec spec{.name = "carry_supplies", .key = "id"};
  int id = 0;
  std::string name, desc;
  std::string pic;
  int quality = 0;    // 0 = no frame of a colour
  int need_gold = 0;  // for one unit that is missing when the escort starts
  int num = 0, refresh_rand = 0, over_max = 0;
  std::string num_rand;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("quality", quality);
    row("num", num);
    row("need_gold", need_gold);
    row("refresh_rand", refresh_rand);
    row("num_rand", num_rand);
    row("over_max", over_max);
  }
};

}  // namespace game
