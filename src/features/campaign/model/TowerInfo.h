#pragma once
#include "app/text/Fields.h"
#include "features/campaign/model/StageInfo.h"

namespace game {

/// A floor of the tower of the eight formations. Floors count from 1.
struct EightBattleFormationInfo {
  static constexpr TableSpec spec{.name = "eight_battle_formation_info", .key = "id"};
  int id = 0;
  std::string name, desc, bg_pic;
  int buff_skill = 0;  // of the first defender in each wave
  NpcTeams mem;
  Items rewardList, first_rewardList;
  int level = 0;              // its number as the player reads it
  std::vector<int> show_mem;  // the foes who stand on it
  std::string recommend_score;
  int war_bg_pic = 0;  // the place of its battle

  void Parse(Columns& row) {
    std::string shown;
    row("id", id);
    row("name", name);
    row("bg_pic", bg_pic);
    row("desc", desc);
    row("buff_skill", buff_skill);
    ReadNpcTeams(row, "mem", mem);
    row("reward", rewardList);
    row("first_reward", first_rewardList);
    row("level", level);
    row("show_mem", shown);
    row("recommend_score", recommend_score);
    row("war_bg_pic", war_bg_pic);
    show_mem = ParseInts(shown, ':');
  }
};

/// A charm that lends a skill to the first general of the line-up in the tower.
struct EightBattleFormationPropInfo {
  static constexpr TableSpec spec{.name = "eight_battle_formation_prop", .key = "id"};
  int id = 0;
  std::string name, pic, desc;
  int skills_id = 0;
  std::string need;  // its price, "kind:id:count"

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("desc", desc);
    row("skills_id", skills_id);
    row("need", need);
  }
};

}  // namespace game
