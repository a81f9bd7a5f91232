#pragma once
#include <map>

#include "app/text/TextParts.h"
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

/// A foe in the tower's own table. The battles do not read it: they field the campaign's NPCs.
struct EightBattleFormationNpcInfo {
  static constexpr TableSpec spec{.name = "eight_battle_formation_npc", .key = "id"};
  // clang-format off
  static constexpr const char* kColumns[] = {
      "g_id", "quality", "lv", "red", "blue", "atk_type", "atk", "score", "get_red", "sunder",
      "suner_lv", "penetrate", "penetrate_lv", "def", "less_damage", "m_def", "m_less_damage",
      "move", "atk_distance", "ballistic", "atk_pre_time", "atk_aft_time", "atk_speed", "hit",
      "hit_lv", "crit", "crit_lv", "crit_damage", "crit_damage_lv", "dodge", "dodge_lv", "block",
      "block_lv", "critical_block", "critical_block_lv", "quickness", "quickness_lv",
      "atk_get_red", "atk_get_red_lv", "cure", "cure_lv", "deadly", "deadly_lv", "heal",
      "heal_lv", "boss_lv", "mod_size", "rebirth"};
  // clang-format on
  int id = 0;
  std::map<std::string, std::string> cells;  // by column, as written

  void Parse(Columns& row) {
    row("id", id);
    for (const char* column : kColumns) row(column, cells[column]);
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
