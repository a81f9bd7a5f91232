/*
 * Sells goods from two tables for the player's currencies. Counts of ordinary goods live in one
 * Shopitem list that prices, limits and purchases reach through BoughtOf, which also starts a
 * daily count anew. A purchase tests the request, the need and the limit, then takes payment, and
 * only then raises the count and hands over the items. The drummer works apart from this: spent
 * stamina calls him, and his offers with their bought marks are one text note, good until
 * drummer_end_time.
 */
#include "app/tools/PriceFormula.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"

// The goods of "shop_prop", and the wandering drummer's.
namespace game::world {
namespace {

constexpr const char* kGoods = "DB/shop_prop";
// Goods of any other sell_type have a limit too, but their count is never reset, so it holds for
// good.
constexpr int kUnlimited = 1, kDaily = 2;  // sell_type
constexpr int kRisingPrice = 2;            // price_type
constexpr int kMostAtOnce = 999;
constexpr Report kNotOnSale{3201};

/// What the player has bought of something so far; of all but goods for once, today.
Shopitem& BoughtOf(const Row& goods, Visit& visit) {
  auto& all = *visit.role.game.Change(Msg::Requpshopitem_Pb).mutable_shopitem();
  const auto known = std::ranges::find(all, goods.Int("id"), &Shopitem::s_id);
  // The first question about some goods adds an entry with count 0, so even asking for a price can
  // lengthen the list.
  Shopitem& bought = known != all.end() ? *known : *all.Add();
  bought.set_s_id(goods.Int("id"));
  // Only the count is reset here, not buy_time. Whoever raises the count must date it as well, or
  // the next call would wipe it.
  if (goods.Int("sell_type") == kDaily && DayOf(bought.buy_time()) < DayOf(visit.Now()))
    bought.set_num(0);
  return bought;
}

/// The limit of a row is one number, or one for each VIP level: "0:1|1:2".
int LimitOf(const Row& goods, int vipLevel) {
  const std::string text = goods.Text("sell_num");
  if (text.find('|') == text.npos) return engine::ToInt(text);
  int limit = 0;
  for (const TextParts& level : TextParts::Entries(text)) {
    // The last entry within reach wins, so levels must stand in rising order. With "0:1|1:2|5:4",
    // VIP 3 takes 1, then 2, and passes over the last.
    if (level.Int(0) <= vipLevel) limit = level.Int(1);
  }
  return limit;
}

// A rising price depends on the count bought so far, so it must be asked for before a purchase is
// counted. A flat price is multiplied: 4 pieces at 30 cost 120.
ItemData PriceOfGoods(const Row& goods, int count, Visit& visit) {
  using enum ItemType;
  constexpr ItemType kCurrencies[] = {Coin, Gold, Friendship, UnionShare, CarnivalCoin};
  const int price =
      goods.Int("price_type") == kRisingPrice
          ? Formulamoney(goods.Text("m7b_price_formula"), BoughtOf(goods, visit).num(), count)
          : goods.Int("price") * count;
  // money_type counts from 1, so 2 picks Gold. The clamp keeps the index inside the array: 0 gives
  // Coin and 9 gives CarnivalCoin.
  return {kCurrencies[std::clamp(goods.Int("money_type"), 1, 5) - 1], 0, price};
}

/// An item that several shops sell is bought on the spot for coins or gold.
void TellCounts(const Reqshoppropinfo_Pb& asked, Visit& visit) {
  for (const Row& goods : visit.realm.rows.All(kGoods)) {
    const bool isIt = goods.Int("item_type") == asked.type() && goods.Int("item_id") == asked.id();
    // The first row that fits gives the answer, so the table's order decides among several.
    if (!isIt || goods.Int("money_type") > 2) continue;
    Resshoppropinfo_Pb answer;
    answer.set_id(goods.Int("id"));
    answer.set_num(BoughtOf(goods, visit).num());
    answer.set_max_num(LimitOf(goods, visit.Main().vip_lv()));
    answer.set_price(PriceOfGoods(goods, 1, visit).num);
    return visit.Answer(Msg::Resshoppropinfo, answer);
  }
  visit.Refuse(kNotOnSale);
}

void TellRisingPrices(Visit& visit) {
  Resshoppropprice_Pb answer;
  for (const Row& goods : visit.realm.rows.All(kGoods)) {
    if (goods.Int("price_type") != kRisingPrice) continue;
    Fpprice& price = *answer.add_fpprice();
    price.set_id(goods.Int("id"));
    price.set_price(PriceOfGoods(goods, 1, visit).num);
  }
  visit.Answer(Msg::Resshoppropprice_Pb, answer);
}

/// Goods with "at_once" never reach the bag: the buyer gets what using them would give.
Items EffectsOf(const ItemData& bought, Visit& visit) {
  return Times(visit.realm.rows.Item(bought.type, bought.id).value().ItemsIn("effect"), bought.num);
}

void BuyGoods(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = visit.realm.rows.Find(kGoods, asked.id());
  // A count below 1 would make a flat price zero or negative, so it is refused before any price is
  // worked out.
  if (!goods || asked.num() < 1 || asked.num() > kMostAtOnce) return visit.Refuse();
  // A need reads like "vip:3" or "lv:20"; any other word asks for nothing.
  const TextParts need(goods->Text("need"), ':');
  if (need.Text(0) == "vip" && visit.Main().vip_lv() < need.Int(1)) return visit.Refuse(TooLowVip);
  if (need.Text(0) == "lv" && visit.Level() < need.Int(1)) return visit.Refuse(TooLowLevel);
  // With a limit of 5 and 3 bought, 2 are left, and a request for 3 is refused whole rather than
  // cut down.
  const int left = LimitOf(*goods, visit.Main().vip_lv()) - BoughtOf(*goods, visit).num();
  if (goods->Int("sell_type") != kUnlimited && asked.num() > left) return visit.Refuse(SoldOut);
  // The price is taken at the old count, and a failed payment ends here with nothing counted or
  // given.
  if (!visit.Pay({PriceOfGoods(*goods, asked.num(), visit)})) return;
  Shopitem& bought = BoughtOf(*goods, visit);
  bought.set_num(bought.num() + asked.num());
  bought.set_buy_time(visit.Now());
  Items items{{goods->Int("item_type"), goods->Int("item_id"), asked.num()}};
  if (goods->Int("at_once")) items = EffectsOf(items.front(), visit);
  visit.Give(items);
  Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  // The count is already raised, so this is the price of the piece that follows these.
  answer.set_next_price(PriceOfGoods(*goods, 1, visit).num);
  WriteItems(items, *answer.mutable_shopuseitem());
  visit.Answer(Msg::Resshopbuy_Pb, answer);
  CountDeed(Deed::Purchase, visit);
}

// --- The drummer comes for an hour when the player has spent so much stamina.

constexpr int kStaminaForDrummer = 100, kLevelForDrummer = 19, kDrummersOffers = 6;
constexpr const char* kOffersNote = "drummer/offers";  // "goods:bought|..."

void CallDrummer(Visit& visit) {
  std::vector<Row> goods = visit.realm.rows.All("DB/drummer_shop_prop");
  std::string& offers = visit.role.notes.Text(kOffersNote) = "";
  // The vector is a copy, so drawn rows can be erased from it and none is offered twice. The id
  // must be noted before the erase, which invalidates the iterator. A table of four rows gives
  // four offers.
  for (int i = 0; i < kDrummersOffers && !goods.empty(); ++i) {
    const auto chosen = goods.begin() + visit.Chance(int(goods.size()));
    Append(offers, chosen->Text("id") + ":0");
    goods.erase(chosen);
  }
  visit.ChangeMain().set_drummer_end_time(visit.Now() + kHour);
}

void CountTowardsDrummer(const ItemData& gained, Visit& visit) {
  const bool isHere = visit.Main().drummer_end_time() > visit.Now();
  // Spending arrives as a gain with a negative count. What is spent while he is here does not
  // count towards his next visit.
  if (gained.type != ItemType::Action || gained.num >= 0 || isHere ||
      visit.Level() < kLevelForDrummer)
    return;
  // Subtracting a negative count adds it: 96 noted and a gain of -6 make 102, which calls him. The
  // 2 beyond 100 are lost in the reset.
  int& spent = visit.role.notes.Number("drummer/stamina") -= gained.num;
  if (spent < kStaminaForDrummer) return;
  spent = 0;
  CallDrummer(visit);
  Resadddrummershop_Pb news;
  news.set_end_time(visit.Main().drummer_end_time());
  visit.Tell(Msg::Resadddrummershop_Pb, news);
}

void TellDrummersOffers(Visit& visit) {
  const std::string& offers = visit.role.notes.Text(kOffersNote);
  Resgetdrummershop_Pb answer;
  answer.set_sell_info(offers.empty() ? "0" : offers);
  answer.set_end_time(visit.Main().drummer_end_time());
  visit.Answer(Msg::Resgetdrummershop_Pb, answer);
}

// The id asked for is the offer's place in the list, counted from 1, not the id of its goods.
void BuyFromDrummer(const Reqonlyidint_Pb& asked, Visit& visit) {
  std::vector<std::string> offers = SplitText(visit.role.notes.Text(kOffersNote));
  const bool isHere = visit.Main().drummer_end_time() > visit.Now();
  if (!isHere || asked.id() < 1 || asked.id() > std::ssize(offers)) return visit.Refuse();
  std::string& offer = offers[size_t(asked.id() - 1)];
  const auto goods = visit.realm.rows.Find("DB/drummer_shop_prop", TextParts(offer, ':').Int(0));
  // An offer reads "12:0" until it is bought and "12:1" afterwards, so its last character is the
  // mark.
  if (!goods || offer.back() == '1') return visit.Refuse(SoldOut);
  if (!visit.Pay({{goods->Int("money_type"), 0, goods->Int("price")}})) return;
  visit.Give({goods->Int("item_type"), goods->Int("item_id"), goods->Int("item_num")});
  offer.back() = '1';
  // The note is emptied and written again in the same order, because later requests name offers by
  // place.
  std::string& noted = visit.role.notes.Text(kOffersNote) = "";
  for (const std::string& one : offers) Append(noted, one);
  Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  answer.set_next_price(0);
  visit.Answer(Msg::Resbuydrummerprop, answer);
  CountDeed(Deed::Purchase, visit);
}

}  // namespace

void AddShops(Handlers& handlers) {
  handlers.On(Msg::Reqshoppropinfo, TellCounts);
  handlers.On(Msg::Reqshoppropprice_Pb, TellRisingPrices);
  handlers.On(Msg::Reqshopbuy_Pb, BuyGoods);
  // The client turns the day by the device's clock, the world by its own. So the counts that it
  // tells are today's, and dated now.
  handlers.On(Msg::Requpshopitem_Pb, [](Visit& visit) {
    for (const Row& goods : visit.realm.rows.All(kGoods)) {
      // BoughtOf clears a stale daily count before the new date is set. Dating first would let
      // yesterday's count pass for today's.
      BoughtOf(goods, visit).set_buy_time(visit.Now());
    }
  });
}

void AddDrummer(Handlers& handlers) {
  handlers.On(Msg::Reqgetdrummershop_Pb, TellDrummersOffers);
  handlers.On(Msg::Reqbuydrummerprop, BuyFromDrummer);
  handlers.OnGain(CountTowardsDrummer);
  handlers.OnStart([](Visit& visit) {
    if (visit.role.IsVeteran()) CallDrummer(visit);
  });
}

}  // namespace game::world
