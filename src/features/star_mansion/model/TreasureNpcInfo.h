#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A team that guards a stage of the treasure hunt.
struct TreasureNpcInfo {
  static constexpr TableSpec spec{.name = "treasure_npc", .key = "id"};

  int id = 0;
  std::string name;
  int country = 0;
  std::string union_;
  int s_id = 0;  // its stage
  std::string pic;
  int pic_qua = 0;
  int lv = 0;
  int score = 0;
  std::vector<int> mem;  // NPC ids
  int goddess_id = 0;    // 0 = no goddess
  int goddess_star = 0;
  int rand = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("country", country);
    row("union", union_);
    row("s_id", s_id);
    row.Optional("pic", pic);
    row("pic_qua", pic_qua);
    row("lv", lv);
    row("score", score);
    row("mem", mem);
    row("goddess_id", goddess_id);
    row("goddess_star", goddess_star);
    row("rand", rand);
  }
};

}  // namespace game
