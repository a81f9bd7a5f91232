#pragma once

#include "app/tables/Tables.h"

namespace game {

/// Something that a guild researches.
struct UnionTechInfo {
  static constexpr TableSpec spec{.name = "union_tech_list", .key = "id"};
  int id = 0;
  std::string name;
  std::string type;  // the name of its group
  std::string desc, pic;
  int max_lv = 0;
  bool is_study = false;  // members study it for themselves too

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("type", type);
    row("desc", desc);
    row("pic", pic);
    row("max_lv", max_lv);
    row("is_study", is_study);
  }
};

/// One level of a tech: what it does, and what reaching it takes.
struct UnionTechLvInfo {
  static constexpr TableSpec spec{.name = "union_tech_lv", .keys = {"id", "lv"}};
  int id = 0, lv = 0;
  std::string eft;  // "attribute:value"
  int need_union_lv = 0, need_tech = 0;
  int need_time = 0;         // minutes
  int need_union_money = 0;  // for a member's own study

  void Parse(Columns& row) {
    row("id", id);
    row("lv", lv);
    row("eft", eft);
    row("need_union_lv", need_union_lv);
    row("need_tech", need_tech);
    row("need_time", need_time);
    row("need_union_money", need_union_money);
  }
};

}  // namespace game
