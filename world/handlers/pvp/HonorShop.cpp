/*
 * Sells goods for honor points and tells the player his points, his purchases and the prices.
 * kHonorShelf finds and sells the goods, while BuyForHonor adds the demand for a tier and the way
 * of paying.
 */
#include "world/handlers/pvp/PvpHandlers.h"
#include "world/rules/Errands.h"
#include "world/rules/Shelf.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kTierTooLow{2707}, kTooLittleHonor{2708};
constexpr int kHonorShop = 4;
constexpr Shelf kHonorShelf{"DB/sports_shop_prop", "ladder/shop/"};

void BuyForHonor(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = kHonorShelf.Find(asked, visit);
  if (!goods) return;
  // Promotions count from 0 and tiers from 1: two promotions make tier 3, which may buy goods with
  // a need of 3 or less.
  if (visit.role.notes.Number(kLadderPromotions) + 1 < goods->Int("need"))
    return visit.Refuse(kTierTooLow);
  // Refuses by itself when honor is short, so a failed sale needs no further answer for that here.
  const auto pay = [&](int price) {
    const bool isPaid = visit.Take({{ItemType::HonorPoint, 0, price}});
    if (!isPaid) visit.Refuse(kTooLittleHonor);
    return isPaid;
  };
  if (kHonorShelf.Sell(*goods, asked.num(), visit, pay)) CountDeed(Deed::Purchase, visit);
}

}  // namespace

void AddHonorShop(Handlers& handlers) {
  handlers.On(Msg::Reqgetuserhonour, [](Visit& visit) {
    Resuserhonour_Pb answer;
    answer.set_honour(visit.Has(ItemType::HonorPoint));
    visit.Answer(Msg::Resgetuserhonour, answer);
  });
  handlers.On(Msg::Reqgetsportsshop, [](Visit& visit) { kHonorShelf.TellPurchases(visit); });
  handlers.On(Msg::Reqgetsportspropprice, [](Visit& visit) {
    visit.Answer(Msg::Resgetsportspropprice, kHonorShelf.Prices(visit));
  });
  // The purchase message is shared, so only requests with this shop's type are taken.
  handlers.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kHonorShop; },
      BuyForHonor);
}

}  // namespace game::world
