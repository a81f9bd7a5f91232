#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/equipment/EquipmentHandlers.h"

namespace game::world {

// All its goods have a fixed price and a limit for each day.
namespace {

using namespace ProtocolBuf;

constexpr const char* kPieceGoods = "DB/equip_pieces_shop_prop";
constexpr int kPieceShop = 8, kScrapOfEquipment = 305;

int& BoughtToday(const Row& goods, Visit& visit) {
  return visit.role.today.Number("equipment/bought/" + goods.Text("id"));
}

void TellPiecePrices(Visit& visit) {
  Resshoppropprice_Pb reply;
  for (const Row& goods : visit.realm.rows.All(kPieceGoods)) {
    Fpprice& price = *reply.add_fpprice();
    price.set_id(goods.Int("id"));
    price.set_price(goods.Int("price"));
  }
  visit.Answer(Msg::Restequippropprice_Pb, reply);
}

void TellPiecePurchases(Visit& visit) {
  Resupshopitem_Pb reply;
  reply.set_is_new(1);
  for (const Row& goods : visit.realm.rows.All(kPieceGoods)) {
    Shopitem& bought = *reply.add_shopitem();
    bought.set_s_id(goods.Int("id"));
    bought.set_num(BoughtToday(goods, visit));
    bought.set_buy_time(visit.Now());
  }
  visit.Answer(Msg::Resupshopitem_Pb, reply);
}

void BuyForPieces(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = visit.realm.rows.Find(kPieceGoods, asked.id());
  if (!goods || asked.num() < 1) return visit.Refuse();
  if (visit.Level() < Fields(goods->Text("buy_use"), ':').Int(1)) return visit.Refuse(TooLowLevel);
  if (asked.num() > goods->Int("sell_num") - BoughtToday(*goods, visit))
    return visit.Refuse(SoldOut);
  if (!visit.Pay({{ItemType::Prop, kScrapOfEquipment, goods->Int("price") * asked.num()}})) return;
  BoughtToday(*goods, visit) += asked.num();
  const Items items{{goods->Int("item_type"), goods->Int("item_id"), asked.num()}};
  visit.Give(items);
  Resshopbuy_Pb reply;
  reply.set_is_ok(1);
  reply.set_next_price(goods->Int("price"));
  WriteItems(items, *reply.mutable_shopuseitem());
  visit.Answer(Msg::Resshopbuy_Pb, reply);
}

}  // namespace

void AddPieceShop(Handlers& handlers) {
  handlers.On(Msg::Reqtequippropprice_Pb, TellPiecePrices);
  handlers.On(Msg::Requpequipprop, TellPiecePurchases);
  handlers.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kPieceShop; },
      BuyForPieces);
}

}  // namespace game::world
