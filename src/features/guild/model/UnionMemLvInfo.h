#pragma once

#include "app/tables/Tables.h"

namespace game {

/// A level that a member reaches by what he does for his guild.
struct UnionMemLvInfo {
  static constexpr TableSpec spec{.name = "union_mem_lv", .key = "lv"};
  int lv = 0;
  std::string name;
  int need_exp = 0;
  int quality = 0;            // colours the name
  int send_salaries_num = 0;  // salaries that he may pay a day

  void Parse(Columns& row) {
    row("lv", lv);
    row("name", name);
    row("need_exp", need_exp);
    row("quality", quality);
    row("send_salaries_num", send_salaries_num);
  }
};

}  // namespace game
