#pragma once
#include "app/tables/Tables.h"

namespace game {

/// Another look of a general.
struct SkinInfo {
  static constexpr TableSpec spec{.name = "general_shape", .key = "id"};
  int id = 0;
  std::string name, desc;
  int type = 0;  // its badge; 0 = no badge
  std::string pic;
  int g_id = 0;
  int money_type = 0;  // 2 = gold, else coins
  int price = 0;
  // What the shop's offer says, not the table
  int salePrt = 100;  // percent of the price
  bool sellInShop = false;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("type", type);
    row("pic", pic);
    row("g_id", g_id);
    row("money_type", money_type);
    row("price", price);
  }

  int SalePrice() const { return ToInt32(std::ceil(float(salePrt) / 100 * float(price))); }
};

struct SkinInfoList {
  static std::optional<SkinInfo> GetSkinInfo(int id) { return Find<SkinInfo>(id); }
};

}  // namespace game
