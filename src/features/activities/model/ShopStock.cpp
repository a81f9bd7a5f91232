/*
 * Adds the market's rules to the counts and prices that ShopTally keeps: currencies, limits by VIP
 * level, recommendations and the order of a tab. The constructor fixes the recommended levels for
 * the visit, while stock is worked out anew on each call from the purchases noted so far.
 */
#include "features/activities/model/ShopStock.h"

#include "app/Toolkit.h"
#include "app/tools/PriceFormula.h"

namespace game {

ItemData CurrencyOfMoneyType(int money_type) {
  using enum ItemType;
  constexpr int kEquipmentPieces = 305;
  constexpr ItemType kinds[] = {Coin,         Gold,  Friendship, UnionShare,
                                CarnivalCoin, Feats, Prop,       HonorPoint};
  if (money_type < 1 || money_type > std::ssize(kinds)) return {};
  // The kinds are counted from 1, and only Prop needs an item id to tell which item is the
  // currency.
  const ItemType kind = kinds[money_type - 1];
  return {kind, kind == Prop ? kEquipmentPieces : 0, 0};
}

int PurchaseLimit(std::string_view sell_num, int vipLv) {
  const TextParts levels(sell_num, '|');
  if (levels.Count() < 2) return levels.Int(0);
  // The entry is picked by its position, not by the number before the colon. For "0:2|1:3", VIP 5
  // is clamped to the second entry and gives 3.
  return TextParts(levels.Text(std::clamp(vipLv, 0, levels.Count() - 1)), ':').Int(1);
}

ShopStock::ShopStock(std::vector<ShopInfo> goods, int level, int vipLv)
    : ShopTally(goods), shopInfoList(std::move(goods)), vipLv(vipLv) {
  int nearest = 32767;
  for (const ShopInfo& row : shopInfoList)
    nearest = std::min(nearest, std::abs(row.best_lv - level));
  // At level 12 with goods for 10 and 20, the nearest distance is 2, so goods for 14 or 10 are
  // recommended.
  desValues = {level + nearest};
  if (level - nearest > 0) desValues.push_back(level - nearest);
}

int ShopStock::CountPurchase(const ShopInfo& goods, int count, int nextPrice) {
  // The count must be read before the purchase is noted, as the formula starts from what was
  // bought earlier.
  const int had = Bought(goods);
  NotePurchase(goods.id, count, nextPrice);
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
    // False sorts before true, so each flag moves goods back. Ties keep the table's order.
    return std::tuple(isLimited, isLimited && Left(goods) == 0, goods.sort, !IsRecommended(goods));
  });
  return shown;
}

int ShopStock::Left(const ShopInfo& goods) const {
  return PurchaseLimit(goods.sell_num, vipLv) - Bought(goods);
}

bool ShopStock::IsSoldOut(const ShopInfo& goods) const {
  return (goods.sell_type == SellDaily || goods.sell_type == SellInAll) && Left(goods) < 1;
}

bool ShopStock::IsRecommended(const ShopInfo& goods) const {
  return std::ranges::count(desValues, goods.best_lv) > 0;
}

}  // namespace game
