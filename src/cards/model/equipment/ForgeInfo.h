#pragma once
#include "app/tables/Tables.h"

namespace game {

/// One level of the forge for one piece of equipment of one profession.
struct ForgeInfo {
  static constexpr TableSpec spec{.name = "new_equip_forge", .key = "id"};
  int id = 0;
  int pos = 0;         // the piece: hand 1, head 2, body 3, other 4
  int profession = 0;  // 1 to 6
  int lv = 0;
  std::string eft;  // the attribute that it raises, and by how much; empty at the beginning
  Items need_prop;  // what reaching this level costs
  std::string reset_back;
  int next_id = 0;  // of the next level; there is no such row behind the last one
  void Parse(Columns& row) {
    row("id", id);
    row("pos", pos);
    row("profession", profession);
    row("lv", lv);
    row("eft", eft);
    row("need_prop", need_prop);
    row("reset_back", reset_back);
    row("next_id", next_id);
  }
};

}  // namespace game
