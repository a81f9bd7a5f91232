#pragma once
#include <functional>

#include "features/activities/model/ShopStock.h"

namespace game {

/// Goods of any shop as `PanelShopBatch` sells them:
///
///     Open(PanelName::PanelShopBatch, BatchOffer::Of(kGuildShop, row, price), left, bought);
struct BatchOffer {
  /// How the server knows a shop, and in which `money_type` it sells.
  struct Shop {
    int buy_type = 0, money_type = 0;
  };
  static constexpr Shop kGuildShop{3, 4}, kLadderShop{4, 8}, kFeatShop{5, 6}, kEquipmentShop{8, 7};

  /// A row of "shop_prop" at the price that the server asks for the next one.
  static BatchOffer Of(const ShopInfo& goods, int price);
  /// The same for a shop with a currency of its own.
  static BatchOffer Of(Shop shop, const ShopGoodsInfo& goods, int price);

  Shop shop;
  int goods_id = -1;
  ItemData item;
  int sell_type = SellDaily;
  int price = 0;                   // of one
  std::string price_formula = {};  // if the price rises with each purchase
  std::string need = "0";          // "lv:40" or "vip:3"
  /// Takes the place of the usual purchase request.
  std::function<void(int count)> buy = {};
};

inline BatchOffer BatchOffer::Of(const ShopInfo& goods, int price) {
  return {.shop = {ShopInfo::GetShopTypeByOfServer(goods.show_type), goods.money_type},
          .goods_id = goods.id,
          .item = {goods.item_type, goods.item_id, 0},
          .sell_type = goods.sell_type,
          .price = price,
          .price_formula = goods.formula() ? goods.m7b_price_formula : "",
          .need = goods.need};
}

inline BatchOffer BatchOffer::Of(Shop shop, const ShopGoodsInfo& goods, int price) {
  return {.shop = shop,
          .goods_id = goods.id,
          .item = {goods.item_type, goods.item_id, 0},
          .sell_type = goods.sell_type,
          .price = price,
          .price_formula = goods.formula() ? goods.m7b_price_formula : ""};
}

}  // namespace game
