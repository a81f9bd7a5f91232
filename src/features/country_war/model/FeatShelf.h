#pragma once
#include "features/activities/model/ShopTally.h"
#include "features/country_war/model/CountryWarTables.h"

namespace game {

/// The goods of the feat shop during one visit.
class FeatShelf : public ShopTally {
 public:
  explicit FeatShelf(std::vector<CountryShopPropInfo> goods)
      : ShopTally(goods), shopInfoList(std::move(goods)) {}

  /// Counts a purchase. Returns the feats that it has cost.
  int CountPurchase(int id, int count, int nextPrice);

  /// Returns null for unknown goods.
  const CountryShopPropInfo* Goods(int id) const;
  /// What a player in this post may buy: unlimited goods first, sold-out ones last.
  std::vector<CountryShopPropInfo> canBuyList() const;
  int post = 0;
  int Left(const CountryShopPropInfo& goods) const { return goods.sell_num - Bought(goods); }

 private:
  std::vector<CountryShopPropInfo> shopInfoList;
};

}  // namespace game
