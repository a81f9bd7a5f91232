#pragma once
#include "app/session/BaseModel.h"
#include "app/tables/Tables.h"

namespace game {

/// Goods that the wandering drummer may bring along.
struct DrummerShopInfo {
  static constexpr TableSpec spec{.name = "drummer_shop_prop", .key = "id"};
  int id = 0;
  ItemData item;
  ItemType money_type{};
  int price = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("item_type", item.type);
    row("item_id", item.id);
    row("item_num", item.num);
    row("money_type", money_type);
    row("price", price);
  }
};

struct DrummerShopInfoList {
  static std::optional<DrummerShopInfo> GetDrummerShopInfoById(int id) {
    return Find<DrummerShopInfo>(id);
  }
};

class DrumerShopModel final : public BaseModel {
 public:
  bool DrummerDisCover = false;  // the campaign map has yet to announce him
};

}  // namespace game
