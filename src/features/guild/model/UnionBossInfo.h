#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A boss that a guild can call.
struct UnionBossInfo {
  static constexpr TableSpec spec{.name = "union_boss_list", .key = "id"};

  int id = 0;
  std::string name;
  int npcid = 0;
  std::string desc;
  int need_union_lv = 0;
  int bg_id = 0;
  int need_action = 0;  // the guild's action points that calling him costs
  Items show_reward;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("npcid", npcid);
    row("desc", desc);
    row("need_union_lv", need_union_lv);
    row("bg_id", bg_id);
    row("need_action", need_action);
    row("show_reward", show_reward);
  }
};

}  // namespace game
