#pragma once
#include "app/tables/Tables.h"
#include "app/text/ItemData.h"

namespace game {

/// Goods that are sold for pieces of released equipment.
struct EquipShopPropInfo {
  static constexpr TableSpec spec{.name = "equip_pieces_shop_prop", .key = "id"};
  int id = 0;
  int item_id = 0;
  ItemType item_type{};
  int sell_type = 0;   // 2 = the limit is one for each day
  int sell_num = 0;    // below 1 = no limit
  int price_type = 0;  // 1 = fixed, else by the formula
  std::string price;
  int is_use = 0;
  std::string m7b_price_formula;
  std::string buy_use;  // "lv:40" or "vip:3"; "0" = nothing is asked
  int sort = 0, tag_id = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("item_id", item_id);
    row("item_type", item_type);
    row("sell_type", sell_type);
    row("sell_num", sell_num);
    row("price_type", price_type);
    row("price", price);
    row("is_use", is_use);
    row("m7b_price_formula", m7b_price_formula);
    row("buy_use", buy_use);
    row("sort", sort);
    row("tag_id", tag_id);
  }
};

/// A tab of that shop.
struct EquipShopTagInfo {
  static constexpr TableSpec spec{.name = "equip_pieces_shop_tag"};
  int tag_id = 0;
  std::string tag_name;

  void Parse(Columns& row) {
    row("tag_id", tag_id);
    row("tag_name", tag_name);
  }
};

}  // namespace game
