#pragma once
#include "app/tables/Tables.h"

namespace game {

/// An opponent or helper without a player: a general with fixed strength.
struct NpcInfo {
  static constexpr TableSpec spec{
      .name = "npc_{0}", .key = "id", .shard = [](int id) { return id / 100 + 1; }};

  int id = 0;
  int g_id = 0;
  float mod_size = 1;  // how much larger than usual he stands there
  int quality = 0, lv = 0;
  int red = 0, blue = 0;
  int atk_type = 0, atk = 0;
  int score = 0;

  // Shares of 1, each with a level that raises it
  float sunder = 0, penetrate = 0, hit = 0, crit = 0, crit_damage = 0, dodge = 0, block = 0;
  float critical_block = 0, quickness = 0, atk_get_red = 0, cure = 0, deadly = 0, heal = 0;
  int suner_lv = 0, penetrate_lv = 0, hit_lv = 0, crit_lv = 0, crit_damage_lv = 0, dodge_lv = 0;
  int block_lv = 0, critical_block_lv = 0, quickness_lv = 0, atk_get_red_lv = 0, cure_lv = 0;
  int deadly_lv = 0, heal_lv = 0;

  int def = 0, less_damage = 0, m_def = 0, m_less_damage = 0;
  float move = 0, atk_distance = 0, atk_speed = 0;
  int boss_lv = 0;  // above 0 for a boss
  int rebirth = 0;

  void Parse(Columns& row);
  std::string atkTypeDes() const;  // what he strikes with, in words
};

struct NpcInfoList {
  static const NpcInfo* GetNpcInfo(int key);
};

/// One of those who take both sides in the battles that the client plays by itself.
struct LocalNpcInfo : NpcInfo {
  static constexpr TableSpec spec{
      .name = "npcs", .key = "id", .cacheAll = true, .bundle = ClientDB};
};

struct LocalNpcInfoList {
  static const LocalNpcInfo* GetLocalNpcInfo(int key) { return Find<LocalNpcInfo>(key); }
};

}  // namespace game
