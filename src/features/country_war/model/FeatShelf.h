#pragma once
#include "features/country_war/model/CountryWarTables.h"
#include "net/Messages.h"

namespace game {

/// The feat shop during one visit: what the player has bought, and what the goods cost now.
class FeatShelf {
 public:
  explicit FeatShelf(std::vector<CountryShopPropInfo> goods) : shopInfoList(std::move(goods)) {}

  /// A count that is known already stays: it holds this visit's purchases.
  void TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset);
  void TakePrices(const Resshoppropprice_Pb& reply);
  /// Counts a purchase. Returns the feats that it has cost.
  int CountPurchase(int id, int count, int nextPrice);

  /// Returns null for unknown goods.
  const CountryShopPropInfo* Goods(int id) const;
  /// Unlimited goods first, sold-out ones last.
  std::vector<CountryShopPropInfo> canBuyList() const;
  int Bought(const CountryShopPropInfo& goods) const;
  int Left(const CountryShopPropInfo& goods) const { return goods.sell_num - Bought(goods); }

 private:
  void SetPrice(int id, int price);

  std::vector<CountryShopPropInfo> shopInfoList;
  std::map<int, int> HaveToBuy;  // by the goods' id
};

}  // namespace game
