#include "features/activities/model/ShopStock.h"

#include "app/Toolkit.h"
#include "app/tools/PriceFormula.h"
#include "net/messages/Shops.pb.h"

namespace game {

ItemData CurrencyOfMoneyType(int money_type) {
  using enum ItemType;
  constexpr int kEquipmentVoucher = 440;
  constexpr ItemType kinds[] = {Coin,         Gold,  Friendship, UnionShare,
                                CarnivalCoin, Feats, Prop,       HonorPoint};
  if (money_type < 1 || money_type > std::ssize(kinds)) return {};
  const ItemType kind = kinds[money_type - 1];
  return {kind, kind == Prop ? kEquipmentVoucher : 0, 0};
}

int PurchaseLimit(std::string_view sell_num, int vipLv) {
  const Fields levels(sell_num, '|');
  if (levels.Count() < 2) return levels.Int(0);
  return Fields(levels.Text(std::clamp(vipLv, 0, levels.Count() - 1)), ':').Int(1);
}

UnixSeconds LastShopReset(std::string_view hour, UnixSeconds now) {
  const Fields time(hour, ':');
  WallTime today = WallTime::OnDevice(now);
  today.hour = time.Int(0), today.minute = time.Int(1), today.second = 0;
  const UnixSeconds reset = today.ToUnix(Time().ZoneOffset(double(now.value)));
  return now < reset ? reset + -86400 : reset;
}

ShopStock::ShopStock(std::vector<ShopInfo> goods, int level, int vipLv)
    : shopInfoList(std::move(goods)), vipLv(vipLv) {
  int nearest = 32767;
  for (const ShopInfo& row : shopInfoList)
    nearest = std::min(nearest, std::abs(row.best_lv - level));
  desValues = {level + nearest};
  if (level - nearest > 0) desValues.push_back(level - nearest);
}

void ShopStock::TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset) {
  for (const Shopitem& told : reply.shopitem()) {
    const auto goods = std::ranges::find(shopInfoList, told.s_id(), &ShopInfo::id);
    if (goods == shopInfoList.end()) continue;
    const bool isOld = goods->sell_type == SellDaily && told.buy_time() < lastReset;
    HaveToBuy.emplace(goods->id, isOld ? 0 : told.num());
  }
}

void ShopStock::TakePrices(const Resshoppropprice_Pb& reply) {
  for (const Fpprice& told : reply.fpprice()) fpprices[told.id()] = told.price();
}

int ShopStock::CountPurchase(const ShopInfo& goods, int count, int nextPrice) {
  const int had = std::exchange(HaveToBuy[goods.id], Bought(goods) + count);
  fpprices[goods.id] = nextPrice;
  return goods.formula() ? Formulamoney(goods.m7b_price_formula, had, count)
                         : count * ToInt(goods.price);
}

std::vector<ShopInfo> ShopStock::Tab(NormalShopType tab) const {
  std::vector<ShopInfo> shown = shopInfoList;
  std::erase_if(shown, [&](const ShopInfo& goods) {
    if (tab != NormalShopType::Hot) return goods.show_type != tab;
    return goods.show_type == NormalShopType::Firendly ||
           goods.show_type == NormalShopType::Carnival || !IsRecommended(goods);
  });
  std::ranges::stable_sort(shown, {}, [&](const ShopInfo& goods) {
    const bool isLimited = goods.sell_type != SellUnlimited;
    return std::tuple(isLimited, isLimited && Left(goods) == 0, goods.sort, !IsRecommended(goods));
  });
  return shown;
}

int ShopStock::Bought(const ShopInfo& goods) const {
  return HaveToBuy.contains(goods.id) ? HaveToBuy.at(goods.id) : 0;
}

int ShopStock::Left(const ShopInfo& goods) const {
  return PurchaseLimit(goods.sell_num, vipLv) - Bought(goods);
}

bool ShopStock::IsSoldOut(const ShopInfo& goods) const {
  return (goods.sell_type == SellDaily || goods.sell_type == SellInAll) && Left(goods) < 1;
}

int ShopStock::PriceOf(const ShopInfo& goods) const {
  return fpprices.contains(goods.id) ? fpprices.at(goods.id) : ToInt(goods.price);
}

bool ShopStock::IsRecommended(const ShopInfo& goods) const {
  return std::ranges::count(desValues, goods.best_lv) > 0;
}

}  // namespace game
