#pragma once

#include "features/activities/model/ShopStock.h"

namespace game {

/// Goods of the guild's shop.
struct UnionShopPropInfo {
  static constexpr TableSpec spec{.name = "union_shop_prop", .key = "id"};
  int id = 0;
  int item_type = 0, item_id = 0;
  int sell_type = SellUnlimited, sell_num = 0;
  int need = 0;  // a member's level
  int need_union_lv = 0;
  int price_type = 0;
  std::string price;  // of the next one
  bool is_use = false;
  std::string m7b_price_formula;
  int show_sort = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("item_type", item_type);
    row("item_id", item_id);
    row("sell_type", sell_type);
    row("sell_num", sell_num);
    row("need", need);
    row("need_union_lv", need_union_lv);
    row("price_type", price_type);
    row("price", price);
    row("is_use", is_use);
    row("m7b_price_formula", m7b_price_formula);
    row("show_sort", show_sort);
  }

  /// Whether its price rises with each purchase.
  bool formula() const { return price_type == 2; }

  bool IsSoldOut(int bought) const {
    return (sell_type == SellDaily || sell_type == SellInAll) && bought >= sell_num;
  }

  /// Goods on sale come first, by `show_sort`; then those sold out for today, then those for good.
  std::pair<int, int> PlaceOnShelf(int bought) const {
    return IsSoldOut(bought) ? std::pair(sell_type, 0) : std::pair(0, show_sort);
  }
};

}  // namespace game
