#pragma once
#include "app/tables/Tables.h"
#include "app/text/ItemData.h"
#include "features/activities/model/ShopGoodsInfo.h"

namespace game {

/// Goods that are sold for pieces of released equipment.
struct EquipShopPropInfo : ShopGoodsInfo {
  static constexpr TableSpec spec{.name = "equip_pieces_shop_prop", .key = "id"};
  std::string buy_use;  // "lv:40" or "vip:3"; "0" = nothing is asked
  int sort = 0, tag_id = 0;

  void Parse(Columns& row) {
    ShopGoodsInfo::Parse(row);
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
