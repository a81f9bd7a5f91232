// The soul shop and the skins.
#include "app/text/TextParts.h"
#include "engine/text/Dates.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Errands.h"
#include "world/rules/Rounds.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"
#include "world/rules/cards/Wardrobe.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCardBagIsFull{2009}, kSkinNotOnSale{2010};

// --- The soul shop

constexpr int kOfferedQualities[] = {7, 7, 4, 4, 4, 4, 4, 4};
// The offer is a list of card ids, the bought list holds places in that offer counted from 1, and
// the renewal is the time for which the offer was drawn.
constexpr const char *kOfferNote = "cards/soulOffer", *kBoughtNote = "cards/soulBought",
                     *kRenewalNote = "cards/soulRenewal";

void AddToList(std::string& list, int number) {
  list += (list.empty() ? "" : "|") + std::to_string(number);
}

/// The last moment at which the offer was due to be renewed: midnight, or one of the set hours.
int LastRenewal(const Visit& visit) {
  const int midnight = StartOfDay(DayOf(visit.Now()));
  int last = midnight;
  // The last hour in the list that has passed wins, so the setting must give its hours in
  // ascending order. With 12 and 18 set, 15:00 yields noon and 09:00 yields midnight.
  for (const int hour : ParseInts(visit.realm.rows.SettingText("general_return_shop_reset_hour"))) {
    if (midnight + hour * kHour <= visit.Now()) last = midnight + hour * kHour;
  }
  return last;
}

// Draws without putting back: a drawn general leaves the pool before the next draw. The first two
// places get quality 7, the other six quality 4. With fewer than eight generals the offer is just
// shorter.
void RenewOffer(Visit& visit) {
  Notes& notes = visit.role.notes;
  notes.Number(kRenewalNote) = LastRenewal(visit);
  // The bought list must go together with the old offer, as its places would otherwise mark cards
  // of the new one as sold.
  notes.Text(kOfferNote) = notes.Text(kBoughtNote) = "";
  std::vector<int> generals = Generals(visit.realm.rows);
  for (const int quality : kOfferedQualities) {
    if (generals.empty()) break;
    const auto drawn = generals.begin() + visit.Chance(int(generals.size()));
    AddToList(notes.Text(kOfferNote), CardId(*drawn, quality));
    generals.erase(drawn);
  }
}

void TellOffer(Visit& visit) {
  Notes& notes = visit.role.notes;
  // The offer is renewed only when he looks at it: a stored time that differs from the latest
  // renewal means that it is out of date.
  if (notes.Number(kRenewalNote) != LastRenewal(visit)) RenewOffer(visit);
  Resreturnshop_Pb shop;
  shop.set_day(engine::WallTime::At(visit.Now(), kServerZone).Text("yyyy-MM-dd"));
  shop.set_shop_info(notes.Text(kOfferNote));
  shop.set_use_info(notes.Text(kBoughtNote));
  shop.set_num(visit.Has(ItemType::GeneralSoul));
  visit.Answer(Msg::Resreturnshop_Pb, shop);
}

/// He buys from the offer that he was last shown, even if its time is over.
void BuyForSouls(const Reqbuygeneralbyreturn_Pb& asked, Visit& visit) {
  Notes& notes = visit.role.notes;
  const std::vector<int> offer = ParseInts(notes.Text(kOfferNote));
  // The id is a place in the offer, not a card id: 3 buys the card at index 2.
  if (asked.id() < 1 || asked.id() > std::ssize(offer)) return visit.Refuse();
  if (std::ranges::count(ParseInts(notes.Text(kBoughtNote)), asked.id()))
    return visit.Refuse(SoldOut);
  const int cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size();
  if (cards >= visit.Has(ItemType::CardLibCapacity)) return visit.Refuse(kCardBagIsFull);

  const int card = offer[size_t(asked.id() - 1)];
  const int price = visit.realm.rows.Card(card).value().Int("need_general_return");
  // Paying is the last step that can stop the purchase, so the place is marked as bought and the
  // card given only once the souls are paid.
  if (!visit.Pay({{ItemType::GeneralSoul, 0, price}})) return;
  AddToList(notes.Text(kBoughtNote), asked.id());
  visit.Give({ItemType::Card, card, 1});
  visit.Answer(Msg::Resbuygeneralbyreturn_Pb, Granted());
  CountDeed(Deed::Purchase, visit);
}

// --- Skins

void BuySkin(const Reqgeneralshape_Pb& asked, Visit& visit) {
  constexpr int kForGold = 2, kSkinSale = 3;
  const auto skin = visit.realm.rows.Find("DB/general_shape", asked.id());
  const auto activity = RunningActivity(visit, kSkinSale);
  const auto sales = TextParts::Entries(activity ? activity->Text("value") : "");
  // A sale entry starts with the skin's id, followed by the percentage of the full price that is
  // to be paid.
  const auto sale = std::ranges::find(sales, asked.id(), [](auto& entry) { return entry.Int(0); });
  if (!skin || sale == sales.end()) return visit.Refuse(kSkinNotOnSale);
  if (HasSkin(asked.id(), visit)) return visit.Refuse(HadAlready);
  // Fractions are rounded up: 80 percent of 99 is 79.2, so he pays 80.
  const int price = engine::ToInt32(std::ceil(sale->Float(1) / 100 * skin->Float("price")));
  const ItemType money = skin->Int("money_type") == kForGold ? ItemType::Gold : ItemType::Coin;
  if (!visit.Pay({{money, 0, price}})) return;
  visit.Give({ItemType::Skin, asked.id(), 1});
  visit.Answer(Msg::ResBuyGeneralShape, Granted());
  CountDeed(Deed::Purchase, visit);
}

/// Naming the skin that he wears takes it off.
void UseSkin(const Reqgeneralshape_Pb& asked, Visit& visit) {
  const auto skin = visit.realm.rows.Find("DB/general_shape", asked.id());
  if (!skin || !HasSkin(asked.id(), visit)) return visit.Refuse();
  const int general = skin->Int("g_id");
  // Skin 0 stands for wearing none, which is how a second request for the same skin undoes the
  // first.
  WearSkin(general, WornSkin(general, visit) == asked.id() ? 0 : asked.id(), visit);
  visit.Answer(Msg::ResUseGeneralShape, Granted());
}

}  // namespace

void AddCardShops(Handlers& handlers) {
  handlers.On(Msg::Reqreturnshop_Pb, TellOffer);
  handlers.On(Msg::Reqbuygeneralbyreturn_Pb, BuyForSouls);
  handlers.On(Msg::ReqGetGeneralShape,
              [](Visit& visit) { visit.Answer(Msg::Resupshape_Pb, AllWardrobes(visit)); });
  handlers.On(Msg::ReqBuyGeneralShape, BuySkin);
  handlers.On(Msg::ReqUseGeneralShape, UseSkin);
}

}  // namespace game::world
