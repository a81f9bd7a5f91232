#pragma once
#include <map>

#include "features/activities/model/ShopGoodsInfo.h"
#include "features/activities/model/ShopInfo.h"
#include "net/Messages.h"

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
/// Returns the last moment at which daily limits began anew. `hour` is "5" or "05:30".
UnixSeconds LastShopReset(std::string_view hour, UnixSeconds now);

/// The goods of "shop_prop" during one visit: what the player has bought, and what they cost now.
class ShopStock {
 public:
  ShopStock(std::vector<ShopInfo> goods, int level, int vipLv);

  /// A count that is known already stays: it holds this visit's purchases.
  void TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset);
  void TakePrices(const Resshoppropprice_Pb& reply);
  /// Counts a purchase. Returns what the table says it costs.
  int CountPurchase(const ShopInfo& goods, int count, int nextPrice);

  /// The goods of a tab: unlimited ones first, sold-out ones last.
  std::vector<ShopInfo> Tab(NormalShopType tab) const;
  int Bought(const ShopInfo& goods) const;
  int Left(const ShopInfo& goods) const;
  bool IsSoldOut(const ShopInfo& goods) const;
  int PriceOf(const ShopInfo& goods) const;
  /// Whether goods are meant for the levels nearest to the player's.
  bool IsRecommended(const ShopInfo& goods) const;

 private:
  std::vector<ShopInfo> shopInfoList;
  int vipLv;
  std::vector<int> desValues;
  std::map<int, int> HaveToBuy, fpprices;  // by the goods' id
};

}  // namespace game
