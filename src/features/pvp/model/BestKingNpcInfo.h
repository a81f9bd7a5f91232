#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A rival on the ladder who is no player.
struct BestKingNpcInfo {
  static constexpr TableSpec spec{.name = "mult_sports_npc", .key = "id"};

  int id = 0;
  int type = 0;
  int s_lv = 0;  // his tier
  std::string pic;
  int pic_qua = 0;
  std::vector<int> npcTeam;
  int lv = 0;
  int score = 0;
  int credit = 0;
  int goddess_id = 0;  // 0 = no goddess
  int goddess_star = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("type", type);
    row("s_lv", s_lv);
    row("pic", pic);
    row("pic_qua", pic_qua);
    row("mem", npcTeam);
    row("lv", lv);
    row("score", score);
    row("credit", credit);
    row("goddess_id", goddess_id);
    row("goddess_star", goddess_star);
  }
};

}  // namespace game
