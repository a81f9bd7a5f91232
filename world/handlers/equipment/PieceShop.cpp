/*
 * Runs the shop whose goods are paid for with scrap of equipment. The shelf finds the goods, lists
 * prices and carries out the sale, while the code here adds the level condition and the currency.
 */
#include "net/messages/Login.pb.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Errands.h"
#include "world/rules/Shelf.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr int kPieceShop = 8, kScrapOfEquipment = 305;
constexpr Shelf kPieceShelf{"DB/equip_pieces_shop_prop", "equipment/bought/"};

void BuyForPieces(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = kPieceShelf.Find(asked, visit);
  if (!goods) return;
  // The second field of buy_use is the needed level: with "1:30" a player of level 29 is refused.
  if (visit.Level() < TextParts(goods->Text("buy_use"), ':').Int(1))
    return visit.Refuse(TooLowLevel);
  // Sell hands in the price, so the number asked for is not multiplied here again.
  const auto pay = [&](int price) {
    return visit.Pay({{ItemType::Prop, kScrapOfEquipment, price}});
  };
  if (kPieceShelf.Sell(*goods, asked.num(), visit, pay)) CountDeed(Deed::Purchase, visit);
}

}  // namespace

void AddPieceShop(Handlers& handlers) {
  handlers.On(Msg::Reqtequippropprice_Pb, [](Visit& visit) {
    visit.Answer(Msg::Restequippropprice_Pb, kPieceShelf.Prices(visit));
  });
  handlers.On(Msg::Requpequipprop, [](Visit& visit) { kPieceShelf.TellPurchases(visit); });
  // The same purchase message serves several shops, and its type tells them apart.
  handlers.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kPieceShop; },
      BuyForPieces);
}

}  // namespace game::world
