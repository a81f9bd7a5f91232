#pragma once
#include <string>

#include "app/tables/Tables.h"
#include "app/text/ItemData.h"

namespace game {

/// How often goods can be bought.
enum SellKind { SellUnlimited = 1, SellDaily = 2, SellInAll = 3 };

/// The columns that the tables of all shops with a currency of their own share.
struct ShopGoodsInfo {
  int id = 0;
  ItemType item_type{};
  int item_id = 0;
  int sell_type = 0;   // a `SellKind`
  int sell_num = 0;    // its limit
  int price_type = 0;  // 1 a fixed price, 2 one that rises by the formula
  std::string price;
  int is_use = 0;
  std::string m7b_price_formula;

  void Parse(Columns& row) {
    row("id", id);
    row("item_type", item_type);
    row("item_id", item_id);
    row("sell_type", sell_type);
    row("sell_num", sell_num);
    row("price_type", price_type);
    row("price", price);
    row("is_use", is_use);
    row.Optional("m7b_price_formula", m7b_price_formula);
  }

  /// Returns whether its price rises with each purchase.
  bool formula() const { return price_type == 2; }
};

}  // namespace game
