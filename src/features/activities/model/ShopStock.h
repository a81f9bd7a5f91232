#pragma once
#include "features/activities/model/ShopInfo.h"
#include "features/activities/model/ShopTally.h"

namespace game {

/// The shops that the shop entry leads to.
enum class ShopType {
  NormalShop = 1,
  FriendShop,
  UnionShop,
  BestKingShop,
  StateWarsExploitShop,
  EquipShop,
  CarnivalShop
};

/// Returns the currency that a shop's `money_type` stands for, with a count of 0.
ItemData CurrencyOfMoneyType(int money_type);
/// Reads a limit that is one number, or one for each VIP level ("0:2|1:3"). The last holds beyond.
int PurchaseLimit(std::string_view sell_num, int vipLv);

/// The goods of "shop_prop" during one visit, on the tabs of the market.
class ShopStock : public ShopTally {
 public:
  ShopStock(std::vector<ShopInfo> goods, int level, int vipLv);

  /// Counts a purchase. Returns what the table says it costs.
  int CountPurchase(const ShopInfo& goods, int count, int nextPrice);

  /// The goods of a tab: unlimited ones first, sold-out ones last.
  std::vector<ShopInfo> Tab(NormalShopType tab) const;
  int Left(const ShopInfo& goods) const;
  bool IsSoldOut(const ShopInfo& goods) const;
  /// Returns whether goods are meant for the levels nearest to the player's.
  bool IsRecommended(const ShopInfo& goods) const;

 private:
  std::vector<ShopInfo> shopInfoList;
  int vipLv;
  std::vector<int> desValues;
};

}  // namespace game
