#pragma once
#include "app/tables/Tables.h"

namespace game {

/// One of the five pieces that a general is born with, at one quality and rebirth.
struct EquipmentInfo {
  static constexpr TableSpec spec{.name = "equipment_list", .keys = {"id", "rebirth"}};
  int id = 0;
  std::string name, desc, pic;
  int quality = 0;
  int max_lv = 0;
  int next_id = 0;        // what it becomes after its highest level; 0 = nothing
  std::string need;       // the cost of a level
  std::string next_need;  // the cost of becoming the next piece
  int rebirth = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("quality", quality);
    row("max_lv", max_lv);
    row("next_id", next_id);
    row("need", need);
    row("next_need", next_need);
    row("rebirth", rebirth);
  }
};

struct EquipmentInfoList {
  static std::optional<EquipmentInfo> GetEquipInfoById(int id, int rebirth) {
    return Find<EquipmentInfo>(id, rebirth);
  }
};

/// What such a piece gives at one level. The pieces of one quality share a table.
struct Equipment_EnhancedConfig {
  static constexpr TableSpec spec{.name = "equipment_enhanced_{0}",
                                  .keys = {"e_id", "lv", "rebirth"}};
  int e_id = 0;
  int lv = 0;
  int add_id = 0, add_value = 0;  // an attribute, and by how much it rises
  int add_score = 0, all_score = 0;
  std::string reset_get;  // the items that a reset returns
  int rebirth = 0;
  void Parse(Columns& row) {
    row("e_id", e_id);
    row("lv", lv);
    std::vector<int> add;
    row("add", add, ':');
    if (add.size() < 2) return row.Spoil("add", "needs an attribute and a value");
    add_id = add[0];
    add_value = add[1];
    row("add_score", add_score);
    row("all_score", all_score);
    row("reset_get", reset_get);
    row("rebirth", rebirth);
  }
};

struct Equipment_EnhancedInfoList {
  static std::optional<Equipment_EnhancedConfig> GetEquipDataInfoById(int id, int lv, int quality,
                                                                      int rebirth) {
    return FindIn<Equipment_EnhancedConfig>(quality, id, lv, rebirth);
  }
};

}  // namespace game
