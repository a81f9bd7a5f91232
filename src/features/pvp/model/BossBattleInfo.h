/*
 * Describes a row of the `boss` table, where each field is read from the column of its own name
 * except `bgId`, which comes from `bg_id`.
 */
#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A world boss.
struct BossBattleInfo {
  static constexpr TableSpec spec{.name = "boss", .key = "id"};

  int id = 0;
  std::string name;
  std::vector<int> show_skill;
  int npc = 0;
  float rand = 0;
  int bgId = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("show_skill", show_skill);
    row("npc", npc);
    row("rand", rand);
    row("bg_id", bgId);
  }
};

}  // namespace game
