#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A step in refining a piece of equipment.
struct NewEquipRefiningInfo {
  static constexpr TableSpec spec{.name = "new_equip_refining", .key = "refining_id"};
  int id = 0;
  std::string name;
  int star = 0;  // 0 to 5
  int quality = 0;
  int max_lv = 0;   // the level at which the next step begins
  int nextid = 0;   // that step
  std::string add;  // attributes and by how much it raises them: "1:120|3:40"
  int add_score = 0;
  void Parse(Columns& row) {
    row("refining_id", id);
    row("name", name);
    row("star", star);
    row("quality", quality);
    row("max_lv", max_lv);
    row("next_refining_id", nextid);
    row("add", add);
    row("add_score", add_score);
  }
};

/// Pieces that raise more when several of them are worn.
struct NewEquipSuitInfo {
  static constexpr TableSpec spec{.name = "new_equip_suit", .key = "id"};
  int id = 0;
  std::string name;
  std::vector<int> desc;  // its pieces
  std::string eft;        // "pieces:attribute:value|..."
  std::string score;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("eft", eft);
    row("score", score);
  }
};

/// A spell that can be laid on equipment.
struct EnchatInfo {
  static constexpr TableSpec spec{.name = "enchant", .key = "id"};
  int id = 0;
  std::string name, desc, pic;
  std::string can_pos;  // "0" is every place, else numbers such as "1|3"
  std::string eft;      // "attribute:lowest:highest|..."
  std::string need_item;
  int num = 0;             // how often it can be used once learned; 0 = nobody counts
  std::string study_need;  // "0" = known from the start
  int score = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("can_pos", can_pos);
    row("eft", eft);
    row("need_item", need_item);
    row("num", num);
    row("study_need", study_need);
    row("score", score);
  }
};

}  // namespace game
