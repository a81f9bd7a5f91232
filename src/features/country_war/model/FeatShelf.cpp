#include "features/country_war/model/FeatShelf.h"

#include <algorithm>

#include "app/tools/PriceFormula.h"
#include "features/activities/model/ShopStock.h"
#include "net/messages/Shops.pb.h"

namespace game {

void FeatShelf::TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset) {
  for (const auto& record : reply.shopitem()) {
    const CountryShopPropInfo* goods = Goods(record.s_id());
    if (!goods) continue;
    const bool isRenewed = goods->sell_type == SellDaily && record.buy_time() < lastReset;
    HaveToBuy.emplace(goods->id, isRenewed ? 0 : record.num());
  }
}

void FeatShelf::TakePrices(const Resshoppropprice_Pb& reply) {
  for (const auto& told : reply.fpprice()) SetPrice(told.id(), told.price());
}

int FeatShelf::CountPurchase(int id, int count, int nextPrice) {
  const CountryShopPropInfo* goods = Goods(id);
  if (!goods) return 0;
  int cost = 0;
  if (goods->price_type == 1) cost = goods->GetPrice() * count;
  if (goods->formula() && Fields(goods->m7b_price_formula, ';').Int(0) == 1) {
    cost = Formulamoney(goods->m7b_price_formula, Bought(*goods), count);
  }
  HaveToBuy[id] += count;
  SetPrice(id, nextPrice);
  return cost;
}

const CountryShopPropInfo* FeatShelf::Goods(int id) const {
  const auto found = std::ranges::find(shopInfoList, id, &CountryShopPropInfo::id);
  return found == shopInfoList.end() ? nullptr : &*found;
}

std::vector<CountryShopPropInfo> FeatShelf::canBuyList() const {
  std::vector<CountryShopPropInfo> sorted = shopInfoList;
  std::ranges::stable_sort(sorted, {}, [this](const CountryShopPropInfo& goods) {
    return std::tuple(Left(goods) == 0, goods.sell_type, goods.item_id);
  });
  return sorted;
}

int FeatShelf::Bought(const CountryShopPropInfo& goods) const {
  const auto found = HaveToBuy.find(goods.id);
  return found == HaveToBuy.end() ? 0 : found->second;
}

void FeatShelf::SetPrice(int id, int price) {
  for (CountryShopPropInfo& goods : shopInfoList) {
    if (goods.id == id) goods.price = std::to_string(price);
  }
}

}  // namespace game
