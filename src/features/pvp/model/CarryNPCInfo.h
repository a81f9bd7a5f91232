#pragma once
#include "features/campaign/model/StageInfo.h"

namespace game {

/// A carriage without a player, which can be robbed like any other.
struct CarryNPCInfo {
  static constexpr TableSpec spec{.name = "carry_npc", .key = "id"};

  int id = 0;
  std::string name;
  int lv = 0;
  NpcTeams npcTeams;
  int c_id = 0;  // the kind of carriage
  int num = 0;   // its load
  int rand = 0;
  int pic = 0;  // the general who stands for its owner

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("lv", lv);
    ReadNpcTeams(row, "mem", npcTeams);
    row("c_id", c_id);
    row("num", num);
    row("rand", rand);
    row("pic", pic);
  }
};

}  // namespace game
