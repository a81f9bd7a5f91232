#pragma once
#include "app/tables/Tables.h"

namespace game {

/// All equipment whose numbers begin with the same digit lies in one table.
constexpr int FirstDigit(int id) {
  while (id > 9) id /= 10;
  return id;
}

/// A piece of equipment that a general wears in one of four places.
struct NewEquipInfo {
  static constexpr TableSpec spec{.name = "new_equip_list_{0}", .key = "id", .shard = FirstDigit};

  int id = 0;
  std::string name, desc, pic;
  int quality = 0;
  std::string profession;  // who may wear it: "0" is everybody, else numbers such as "1|3"
  int pos = 0;             // hand 1, head 2, body 3, other 4
  int need_lv = 0;         // of the general
  std::string eft;         // attributes and by how much it raises them: "1:120|3:40"
  int eft_desc = 0;        // so many of them are its own, the others a gift
  int score = 0;
  int suit_id = 0;    // 0 = belongs to no suit
  int need_g_id = 0;  // nobody asks for it
  int sell_price = 0;
  std::string decompose;  // what it falls into
  int refining_id = 0;    // its first step of refining; 0 = it cannot be refined
  int deputy_unlock_lv = 0, deputy_unlock_2_lv = 0;  // refining opens its second and third line

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("qua", quality);
    row("profession", profession);
    row("pos", pos);
    row("need_lv", need_lv);
    row("eft", eft);
    row("eft_desc", eft_desc);
    row("score", score);
    row("suit_id", suit_id);
    row("need_g_id", need_g_id);
    row("sell_price", sell_price);
    row("decompose", decompose);
    row("refining_id", refining_id);
    row("deputy_unlock_lv", deputy_unlock_lv);
    row("deputy_unlock_2_lv", deputy_unlock_2_lv);
  }
};

/// Finds equipment.
struct NewEquipInfoList {
  static const NewEquipInfo* GetNewEquipInfoById(int id) {
    const NewEquipInfo* row = id > 0 ? Find<NewEquipInfo>(id) : nullptr;
    if (!row) Debugger::LogWarning(Format("配置中未找到卡牌数据，newEquipId={0}", id));
    return row;
  }
};

}  // namespace game
