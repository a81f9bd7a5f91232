#pragma once
#include "features/campaign/model/StageInfo.h"

namespace game {

/// A kind of stage in a guild's dungeon.
struct UnionStageInfo {
  static constexpr TableSpec spec{.name = "union_stage_list", .key = "id"};

  int id = 0;
  std::string name;
  int lv = 0;
  int pic = 0;
  std::string desc;
  int bg_id = 0;
  std::vector<int> show_npc;
  std::string reward_show;  // "kind:id|kind:id"
  NpcTeams npcTeams;
  Items create_need;
  int create_reward = 0;
  int kepep_time = 0;  // minutes for which it stays open

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("lv", lv);
    row("pic", pic);
    row("desc", desc);
    row("bg_id", bg_id);
    row("show_npc", show_npc);
    row("reward_show", reward_show);
    ReadNpcTeams(row, "npc", npcTeams);
    row("create_need", create_need);
    row("create_reward", create_reward);
    row("keep_time", kepep_time);
  }
};

/// What the creator of a stage gets when so many have won it. Only the server acts on it.
struct UnionStageCreateRewardInfo {
  static constexpr TableSpec spec{.name = "union_stage_create_reward", .key = "id"};
  int id = 0, r_id = 0, num = 0;
  std::string reward;

  void Parse(Columns& row) {
    row("id", id);
    row("r_id", r_id);
    row("num", num);
    row("reward", reward);
  }
};

}  // namespace game
