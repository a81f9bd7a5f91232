/*
 * Prices and counts purchases in the feat shop, and picks and sorts the goods that a post may buy.
 */
#include "features/country_war/model/FeatShelf.h"

#include <algorithm>

#include "app/text/TextParts.h"
#include "app/tools/PriceFormula.h"

namespace game {

int FeatShelf::CountPurchase(int id, int count, int nextPrice) {
  const CountryShopPropInfo* goods = Goods(id);
  if (!goods) return 0;
  int cost = 0;
  if (goods->price_type == 1) cost = PriceOf(*goods) * count;
  // A formula whose first part is 1 replaces the plain price. It starts from the number bought so
  // far, so NotePurchase has to come afterwards.
  if (goods->formula() && TextParts(goods->m7b_price_formula, ';').Int(0) == 1) {
    cost = Formulamoney(goods->m7b_price_formula, Bought(*goods), count);
  }
  NotePurchase(id, count, nextPrice);
  return cost;
}

const CountryShopPropInfo* FeatShelf::Goods(int id) const {
  const auto found = std::ranges::find(shopInfoList, id, &CountryShopPropInfo::id);
  return found == shopInfoList.end() ? nullptr : &*found;
}

std::vector<CountryShopPropInfo> FeatShelf::canBuyList() const {
  std::vector<CountryShopPropInfo> sorted = shopInfoList;
  // With need_post 3, posts 2 and 3 may buy, while post 4 and players without a post (0) may not.
  std::erase_if(sorted, [this](const CountryShopPropInfo& goods) {
    return goods.need_post != 0 && (post == 0 || post > goods.need_post);
  });
  std::ranges::stable_sort(sorted, {}, [this](const CountryShopPropInfo& goods) {
    // False sorts before true, so goods with nothing left go last.
    return std::tuple(Left(goods) == 0, goods.sell_type, goods.item_id);
  });
  return sorted;
}

}  // namespace game
