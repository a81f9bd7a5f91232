#pragma once
#include "features/campaign/model/StageInfo.h"

namespace game {

/// A soldier or boss on a lane of the country war.
struct CountryWarNpcInfo {
  static constexpr TableSpec spec{.name = "country_war_npc", .key = "id"};

  int id = 0;
  std::string name;
  int country = 0;
  int lv = 0;
  int npc_lv = 0;
  std::string pic;  // his model on the lane
  NpcTeams npcTeams;
  int damage = 0;
  int road = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("country", country);
    row("lv", lv);
    row("npc_lv", npc_lv);
    row("pic", pic);
    ReadNpcTeams(row, "mem", npcTeams);
    row("damage", damage);
    row("road", road);
  }
};

}  // namespace game
