#pragma once
#include "app/tables/Tables.h"
#include "engine/text/Numbers.h"

namespace game {

/// The pages of the shop.
enum class NormalShopType {
  Hot = 0,
  Material = 1,
  Box = 2,
  Consume = 3,
  Firendly = 4,
  Carnival = 5
};

/// Goods that are sold for coins, gold or friendship.
struct ShopInfo {
  static constexpr TableSpec spec{.name = "shop_prop", .key = "id"};
  int id = 0;
  ItemType item_type{};
  int item_id = 0;
  int sell_type = 0;        // 1 as many as one likes, 2 so many a day, 3 so many ever
  std::string sell_num;     // that many, or for each VIP level: "0:2|1:3"
  int price_type = 0;       // 1 a fixed price, 2 one that rises by a formula
  std::string price = "0";  // of one; the server knows those that rise
  std::string m7b_price;    // what it cost before; "0" = always this much
  int money_type = 0;       // 1 coins, 2 gold, 3 friendship
  std::string need;         // "lv:10" or "vip:1"; "0" = nothing
  int best_lv = 0, sort = 0;
  int is_use = 0;
  NormalShopType show_type{};
  std::string m7b_price_formula;

  void Parse(Columns& row) {
    row("id", id);
    row("item_type", item_type);
    row("item_id", item_id);
    row("sell_type", sell_type);
    row("sell_num", sell_num);
    row("price_type", price_type);
    if (price_type == 1) row("price", price);
    row("m7b_price", m7b_price);
    row.Optional("money_type", money_type);
    row("need", need);
    row("best_lv", best_lv);
    row("sort", sort);
    row("is_use", is_use);
    row("show_type", show_type);
    row("m7b_price_formula", m7b_price_formula);
  }

  bool formula() const { return price_type == 2; }
  bool isOnlyNowPrice() const { return engine::ToInt(m7b_price) == 0; }
  /// The kind of shop that a purchase names to the server.
  static int GetShopTypeByOfServer(NormalShopType type) { return int(type) < 1 ? 2 : 1; }
};

struct ShopinfoList {
  static std::optional<ShopInfo> GetShopInfoById(int id) { return Find<ShopInfo>(id); }
  static std::vector<ShopInfo> GetShopList() { return All<ShopInfo>(); }
};

}  // namespace game
