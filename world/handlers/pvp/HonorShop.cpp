#include "app/tools/PriceFormula.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/pvp/PvpHandlers.h"
#include "world/rules/Errands.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kTierTooLow{2707}, kTooLittleHonor{2708};
constexpr const char* kHonorGoods = "DB/sports_shop_prop";
constexpr int kHonorShop = 4, kSoldDaily = 2, kPriceRises = 2, kMostAtOnce = 999;

int& BoughtForHonor(const Row& goods, Visit& visit) {
  Notes& notes = goods.Int("sell_type") == kSoldDaily ? visit.role.today : visit.role.notes;
  return notes.Number("ladder/shop/" + goods.Text("id"));
}

int PriceInHonor(const Row& goods, int count, Visit& visit) {
  if (goods.Int("price_type") != kPriceRises) return goods.Int("price") * count;
  return Formulamoney(goods.Text("m7b_price_formula"), BoughtForHonor(goods, visit), count);
}

void TellHonorPurchases(Visit& visit) {
  Resupshopitem_Pb answer;
  answer.set_is_new(1);
  for (const Row& goods : visit.realm.rows.All(kHonorGoods)) {
    Shopitem& bought = *answer.add_shopitem();
    bought.set_s_id(goods.Int("id"));
    bought.set_num(BoughtForHonor(goods, visit));
    bought.set_buy_time(visit.Now());
  }
  visit.Answer(Msg::Resupshopitem_Pb, answer);
}

void TellHonorPrices(Visit& visit) {
  Resshoppropprice_Pb answer;
  for (const Row& goods : visit.realm.rows.All(kHonorGoods)) {
    Fpprice& price = *answer.add_fpprice();
    price.set_id(goods.Int("id"));
    price.set_price(PriceInHonor(goods, 1, visit));
  }
  visit.Answer(Msg::Resgetsportspropprice, answer);
}

void BuyForHonor(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = visit.realm.rows.Find(kHonorGoods, asked.id());
  if (!goods || asked.num() < 1 || asked.num() > kMostAtOnce) return visit.Refuse();
  if (visit.role.notes.Number(kLadderPromotions) + 1 < goods->Int("need"))
    return visit.Refuse(kTierTooLow);
  const int limit = goods->Int("sell_num");
  if (limit > 0 && asked.num() > limit - BoughtForHonor(*goods, visit))
    return visit.Refuse(SoldOut);
  if (!visit.Take({{ItemType::HonorPoint, 0, PriceInHonor(*goods, asked.num(), visit)}}))
    return visit.Refuse(kTooLittleHonor);
  BoughtForHonor(*goods, visit) += asked.num();
  const Items items{{goods->Int("item_type"), goods->Int("item_id"), asked.num()}};
  visit.Give(items);
  CountDeed(Deed::Purchase, visit);
  Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  answer.set_next_price(PriceInHonor(*goods, 1, visit));
  WriteItems(items, *answer.mutable_shopuseitem());
  visit.Answer(Msg::Resshopbuy_Pb, answer);
}

}  // namespace

void AddHonorShop(Handlers& handlers) {
  handlers.On(Msg::Reqgetuserhonour, [](Visit& visit) {
    Resuserhonour_Pb answer;
    answer.set_honour(visit.Has(ItemType::HonorPoint));
    visit.Answer(Msg::Resgetuserhonour, answer);
  });
  handlers.On(Msg::Reqgetsportsshop, TellHonorPurchases);
  handlers.On(Msg::Reqgetsportspropprice, TellHonorPrices);
  handlers.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kHonorShop; },
      BuyForHonor);
}

}  // namespace game::world
