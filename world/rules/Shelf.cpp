/*
 * Sells goods on the basis of one count per row: how many pieces the player has bought, which
 * decides both what is left and what the next piece costs. A request passes through Find and then
 * Sell, which checks the limit, takes the price through the caller's `pay`, raises the count,
 * gives the goods and answers. TellPurchases and Prices read the same counts.
 */
#include "world/rules/Shelf.h"

#include "app/tools/PriceFormula.h"

namespace game::world {
namespace {

// Only SoldFreely lifts the limit; any other value is held to `sell_num`. SoldDaily also moves the
// count to the day's notes.
enum SellType { SoldFreely = 1, SoldDaily };

bool HasRisingPrice(const Row& goods) { return goods.Int("price_type") == 2; }

// Returns the count itself, not a copy, so that Sell can raise it in place.
int& BoughtFrom(const Shelf& shelf, const Row& goods, Visit& visit) {
  Notes& notes = goods.Int("sell_type") == SoldDaily ? visit.role.today : visit.role.notes;
  return notes.Number(shelf.note + goods.Text("id"));
}

int PriceOfNext(int count, const Row& goods, int bought) {
  // A fixed price of 30 makes 120 for 4 pieces. A rising one also depends on how many he had
  // before, so the formula gets both counts.
  if (!HasRisingPrice(goods)) return goods.Int("price") * count;
  return Formulamoney(goods.Text("m7b_price_formula"), bought, count);
}

}  // namespace

std::optional<Row> Shelf::Find(const ProtocolBuf::Reqshopbuy_Pb& asked, Visit& visit) const {
  constexpr int kMostAtOnce = 9999;
  const auto goods = visit.realm.rows.Find(table, asked.id());
  if (goods && asked.num() >= 1 && asked.num() <= kMostAtOnce) return goods;
  visit.Refuse();
  return std::nullopt;
}

bool Shelf::Sell(const Row& goods, int count, Visit& visit,
                 const std::function<bool(int)>& pay) const {
  const int bought = BoughtFrom(*this, goods, visit);
  // With a `sell_num` of 5 and 3 bought, 2 more pass and 3 are refused.
  if (goods.Int("sell_type") != SoldFreely && count > goods.Int("sell_num") - bought) {
    visit.Refuse(SoldOut);
    return false;
  }
  // Paying comes after the limit and before the count and the goods, so a refused payment changes
  // nothing here. The refusal itself is left to `pay`.
  if (!pay(PriceOfNext(count, goods, bought))) return false;
  BoughtFrom(*this, goods, visit) += count;
  const Items items{{goods.Int("item_type"), goods.Int("item_id"), count}};
  visit.Give(items);
  ProtocolBuf::Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  // `bought` is still the count from before the sale, so the new pieces are added for the price of
  // the next one.
  answer.set_next_price(PriceOfNext(1, goods, bought + count));
  WriteItems(items, *answer.mutable_shopuseitem());
  visit.Answer(Msg::Resshopbuy_Pb, answer);
  return true;
}

void Shelf::TellPurchases(Visit& visit) const {
  ProtocolBuf::Resupshopitem_Pb answer;
  answer.set_is_new(1);
  for (const Row& goods : visit.realm.rows.All(table)) {
    auto& bought = *answer.add_shopitem();
    bought.set_s_id(goods.Int("id"));
    bought.set_num(BoughtFrom(*this, goods, visit));
    bought.set_buy_time(visit.Now());
  }
  visit.Answer(Msg::Resupshopitem_Pb, answer);
}

ProtocolBuf::Resshoppropprice_Pb Shelf::Prices(Visit& visit, Priced which) const {
  ProtocolBuf::Resshoppropprice_Pb prices;
  for (const Row& goods : visit.realm.rows.All(table)) {
    if (which == RisingGoods && !HasRisingPrice(goods)) continue;
    auto& price = *prices.add_fpprice();
    price.set_id(goods.Int("id"));
    price.set_price(PriceOfNext(1, goods, BoughtFrom(*this, goods, visit)));
  }
  return prices;
}

}  // namespace game::world
