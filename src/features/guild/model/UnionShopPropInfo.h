#pragma once

#include "features/activities/model/ShopGoodsInfo.h"

namespace game {

/// Goods of the guild's shop.
struct UnionShopPropInfo : ShopGoodsInfo {
  static constexpr TableSpec spec{.name = "union_shop_prop", .key = "id"};
  int need = 0;  // a member's level
  int need_union_lv = 0;
  int show_sort = 0;

  void Parse(Columns& row) {
    ShopGoodsInfo::Parse(row);
    row("need", need);
    row("need_union_lv", need_union_lv);
    row("show_sort", show_sort);
  }

  bool IsSoldOut(int bought) const {
    return (sell_type == SellDaily || sell_type == SellInAll) && bought >= sell_num;
  }

  /// Goods on sale come first, by `show_sort`; then those sold out for today, then those for good.
  std::pair<int, int> PlaceOnShelf(int bought) const {
    return IsSoldOut(bought) ? std::pair(sell_type, 0) : std::pair(0, show_sort);
  }
};

}  // namespace game
