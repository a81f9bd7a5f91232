// The turntable, the wish pool, the festive exchange and the lucky cat.
#include "app/text/PackedItems.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

/// Draws from "value:weight|...".
int DrawWeighted(const std::string& chances, Visit& visit) {
  const auto entries = TextParts::Entries(chances);
  int sum = 0;
  for (const TextParts& entry : entries) sum += entry.Int(1);
  int lot = visit.Chance(sum);
  for (const TextParts& entry : entries) {
    if ((lot -= entry.Int(1)) < 0) return entry.Int(0);
  }
  return 1;
}

// --- The turntable

/// Returns nothing once he has used all spins.
std::optional<Row> NextSpin(Visit& visit) {
  const int used = RoundNumber("spins", visit);
  // The first part of the event's value is the number of spins allowed. The rows are numbered from
  // 1, so after two spins the third row gives price, chances and sectors.
  if (used >= EventValue(kTurntableEvent, visit).Int(0)) return {};
  return visit.realm.rows.Find("DB/activity_lucky_dial", used + 1, "num");
}

void SpinTurntable(Visit& visit) {
  const auto spin = NextSpin(visit);
  if (!spin) return visit.Refuse(NoAttemptsLeft);
  // The rank and the gold are settled before the spin is counted, so a refused player keeps his
  // attempt.
  if (visit.Main().vip_lv() < spin->Int("need_vip_lv")) return visit.Refuse(TooLowVip);
  if (!visit.Pay({{ItemType::Gold, 0, spin->Int("need_gold")}})) return;
  visit.SendNews();  // the client holds back the win, not the price

  Resluckydraw_Pb answer;
  answer.set_use_num(++RoundNumber("spins", visit));
  answer.set_get_quality(DrawWeighted(spin->Text("chances"), visit));
  // Sectors are "quality:gold": with "1:100|2:300", a draw of 2 wins 300 gold.
  for (const TextParts& sector : TextParts::Entries(spin->Text("reward"))) {
    if (sector.Int(0) == answer.get_quality()) visit.Give({ItemType::Gold, 0, sector.Int(1)});
  }
  visit.Answer(Msg::Rspdoluckydial, answer);
}

// --- The wish pool. The first wish is free, and using up the needed item earns more.

constexpr int kPoolPositions = 9;

// Takes the event's value apart. Its second part holds the terms
// "type:id:number:price:growth:most" and its third the prizes by position. The members are built
// from one another in the order of declaration, so value must come first and terms before what is
// read from it.
struct PoolTerms {
  explicit PoolTerms(const Visit& visit) : value(EventValue(kWishPoolEvent, visit)) {}

  const TextParts value, terms{value.Text(1), ':'}, groups{value.Text(2), ':'};
  const ItemData needed{terms.Int(0), terms.Int(1), terms.Int(2)};
  const int price = terms.Int(3);
  const float growth = terms.Float(4), mostMultiple = terms.Float(5);
};

// Works out the pool from three counters of the round. After 20 wishes he stands at position 20 %
// 9 + 1 = 3 and has been round 2 times.
Resaicountgetitem_Pb PoolState(Visit& visit) {
  const int step = PoolTerms(visit).needed.num;
  const int wishes = RoundNumber("wish/made", visit);
  Resaicountgetitem_Pb state;
  state.set_cur_pos(wishes % kPoolPositions + 1);
  state.set_reset_num(wishes / kPoolPositions);
  state.set_get_num(RoundNumber("wish/counted", visit));
  // One wish is free from the start, and another is earned for each full step of the item used.
  // With a step of 10, 25 used and 1 free wish taken, 1 + 2 - 1 = 2 are left. A step of 0 gives
  // none, which also avoids dividing by it.
  state.set_free_num(step > 0 ? 1 + state.get_num() / step - RoundNumber("wish/free", visit) : 0);
  return state;
}

void MakeWish(Visit& visit) {
  if (!RunningActivity(visit, kWishPoolEvent)) return visit.Refuse();
  const PoolTerms pool(visit);
  // The state is taken before the counters move, because position and number of rounds must be
  // those of this wish and not of the next.
  const Resaicountgetitem_Pb before = PoolState(visit);
  if (before.free_num() > 0) {
    ++RoundNumber("wish/free", visit);
  } else if (!visit.Pay({{ItemType::Gold, 0, pool.price}})) {
    return;
  }
  ++RoundNumber("wish/made", visit);
  // The prize grows with each full round up to a limit: growth 0.5 after 2 rounds makes 0.5 * 2 +
  // 1 = 2, unless the limit is lower. Fractions of an item are dropped, so 3 at 1.5 gives 4.
  const float multiple = std::min(pool.mostMultiple, pool.growth * float(before.reset_num()) + 1);
  for (ItemData item : ParseLetteredItems(pool.groups.Text(before.cur_pos() - 1))) {
    item.num = int(float(item.num) * multiple);
    visit.Give(item);
  }
  visit.Answer(Msg::Resdogetcountgetitem_Pb, PoolState(visit));
}

void CountTowardsWishes(const ItemData& gained, Visit& visit) {
  // Using something up arrives here as a negative gain. Real gains are passed over, and the
  // subtraction below turns -5 into 5 more counted.
  if (gained.num >= 0) return;
  const ItemData needed = PoolTerms(visit).needed;
  // The id matters just for item types that have ids. For the others the type alone decides.
  if (gained.type == needed.type && (!ItemData::IDValid(needed.type) || gained.id == needed.id))
    RoundNumber("wish/counted", visit) -= gained.num;
}

// --- The festive exchange. An offer is "number:costs:gain", and its gain ends in its limit.

std::vector<TextParts> TradeOffers(const Visit& visit) {
  const auto event = RunningActivity(visit, kExchangeEvent);
  return TextParts::Entries(event ? event->Text("value") : "");
}

// Items are separated by commas and their fields by underscores, since the offer itself is already
// split at colons.
Items TradeItems(const std::string& text) { return ParsePackedItems(text, ',', '_'); }

void TellTrades(Visit& visit) {
  Resgetuserexchange_Pb state;
  for (const TextParts& offer : TradeOffers(visit)) {
    auto& made = *state.add_exchange();
    made.set_pos(offer.Int(0));
    made.set_num(RoundNumber("trades/" + offer.Text(0), visit));
  }
  visit.Answer(Msg::resgetuserexchange, state);
}

void Trade(const Reqoverexplore_Pb& asked, Visit& visit) {
  for (const TextParts& offer : TradeOffers(visit)) {
    if (offer.Int(0) != asked.pos()) continue;
    // The limit is the fourth field of the gain: "1_0_500_3" can be had three times in a round.
    const int limit = TextParts(offer.Text(2), '_').Int(3);
    if (++RoundNumber("trades/" + offer.Text(0), visit) > limit) return visit.Refuse(SoldOut);
    if (!visit.Pay(TradeItems(offer.Text(1)))) return;
    visit.Give(TradeItems(offer.Text(2)));
    return AnswerGranted(visit);
  }
  visit.Refuse();
}

// --- The lucky cat. Each day's first purchase is free, and the price rises with every fifth.

constexpr int kPurchasesADay = 50;
constexpr Report kFewerThanTenLeft{3301};

// Returns a reference into the notes, through which BuyCoins raises the count and CloseCatDay
// clears it.
int& CatPurchases(Visit& visit) { return visit.role.notes.Number("rewards/cat/purchases"); }

// At level 30 this is 3000 + 6000 = 9000 coins before the city bonus.
int CatCoins(const Visit& visit) {
  return WithCityBonus({{ItemType::Coin, 0, 3000 + 200 * visit.Level()}}, visit).front().num;
}

// Adds up the next count purchases, starting from those already made today. The first is free, the
// next four cost 10, the five after them 15, and then it is 20. Ten in a row on a new day come to
// 0 + 40 + 75 = 115 gold. The division must come before the multiplication, as it rounds down to a
// multiple of five.
int CatPrice(int count, Visit& visit) {
  int gold = 0;
  for (int before = CatPurchases(visit); count-- > 0; ++before) {
    if (before > 0) gold += 10 + before / 5 * 5;
  }
  return gold;
}

constexpr const char* kCatBoxes = "rewards/cat/boxes";

Ladder CatLadder(Visit& visit) {
  Ladder boxes = Ladder::OfRows(visit.realm.rows.All("DB/buy_coin_reward"), "num",
                                CatPurchases(visit), kCatBoxes);
  // The bonuses are put on the rungs here, so that a box claimed by hand and one sent by mail are
  // worth the same.
  for (Ladder::Rung& box : boxes.rungs)
    box.reward = WithIncomeEvent(WithCityBonus(box.reward, visit), "buy_coin", visit);
  return boxes;
}

void CloseCatDay(Visit& visit) {
  // The missed boxes must be taken out while the purchases and claims of the old day still stand,
  // as the ladder is built from them. Clearing first would leave no rung reached.
  MailMissed("招财猫", CatLadder(visit).TakeMissed(visit), visit);
  visit.role.notes.Text(kCatBoxes).clear();
  CatPurchases(visit) = 0;
}

void TellCat(Visit& visit) {
  Resgetbuycoininfo_Pb state;
  state.set_get_coin(CatCoins(visit));
  state.set_need_gold(CatPrice(1, visit));
  state.set_num(CatPurchases(visit));
  state.set_reward(CatLadder(visit).Claimed(visit));
  visit.Answer(Msg::Resgetbuycoininfo_Pb, state);
}

void BuyCoins(const Reqonlyidint_Pb& asked, Visit& visit) {
  const int count = asked.id() == 1 ? 10 : 1;
  const int left = kPurchasesADay - CatPurchases(visit);
  // The first report is for someone who asks for ten with some left, as after 47 purchases. With
  // none left he hears that the attempts are used up.
  if (left < count) return visit.Refuse(left > 0 ? kFewerThanTenLeft : NoAttemptsLeft);
  Resdobuycoin_Pb answer;
  answer.set_get_coin(CatCoins(visit));
  // The price depends on the purchases so far, so it is fixed before they are raised below.
  answer.set_need_gold(CatPrice(count, visit));
  if (!visit.Pay({{ItemType::Gold, 0, answer.need_gold()}})) return;

  int multiple = 0;
  // Every purchase draws its own multiple, and the coins are paid on their sum: three purchases
  // that draw 1, 1 and 2 pay 4 times the basic amount.
  for (int i = 0; i < count; ++i) {
    answer.add_buy_info(DrawWeighted(visit.realm.rows.SettingText("buy_coin_more_rand"), visit));
    multiple += answer.buy_info(i);
  }
  CatPurchases(visit) += count;
  // This count is not cleared at the day's end, unlike the one above. The achievements of kind
  // "buy_coin" read it.
  visit.role.notes.Number("tally/buy_coin") += count;
  visit.Give({ItemType::Coin, 0, answer.get_coin() * multiple});
  visit.Answer(Msg::Resdobuycoin, answer);
}

}  // namespace

bool HasLuckyCatReward(Visit& visit) {
  // The price is 0 just while the day's free purchase is unused, so that alone is worth a hint.
  return CatPrice(1, visit) == 0 || CatLadder(visit).HasClaim(visit);
}

void LightGameDots(Resgetactivityhints_Pb& dots, Visit& visit) {
  const auto spin = NextSpin(visit);
  // The dot needs a spin that he could make at once: one is left, his VIP level suffices and he
  // has the gold.
  dots.set_count_get_item(spin && visit.Main().vip_lv() >= spin->Int("need_vip_lv") &&
                          visit.Has(ItemType::Gold) >= spin->Int("need_gold"));
  dots.set_wishing_well(PoolState(visit).free_num() > 0);
}

void AddGamesOfLuck(Handlers& handlers) {
  handlers.On(Msg::Reqgetluckydial, [](Visit& visit) {
    Resgetluckydial_Pb state;
    state.set_use_num(RoundNumber("spins", visit));
    visit.Answer(Msg::Rspgetluckydial, state);
  });
  handlers.On(Msg::Reqdoluckydial, SpinTurntable);

  handlers.OnGain(CountTowardsWishes);
  handlers.On(Msg::Reqgetcountgetitem_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resgetcountgetitem_Pb, PoolState(visit)); });
  handlers.On(Msg::Reqdogetcountgetitem_Pb, MakeWish);

  handlers.On(Msg::reqgetuserexchange, TellTrades);
  handlers.On(Msg::reqoverexplore, Trade);

  handlers.OnNewDay(CloseCatDay);
  handlers.On(Msg::Reqgetbuycoininfo_Pb, TellCat);
  handlers.On(Msg::Reqgetserialbuycoin, [](Visit& visit) {
    Resgetserialbuycoin_Pb offer;
    // The offer names the coins before the multiples are drawn. Its price is summed purchase by
    // purchase, as the ten may include the free one and cross several price steps.
    offer.set_get_coin(10 * CatCoins(visit));
    offer.set_need_gold(CatPrice(10, visit));
    visit.Answer(Msg::Resgetserialbuycoin, offer);
  });
  handlers.On(Msg::Reqdobuycoin, BuyCoins);
  handlers.On(Msg::Reqgetbuycoinreward, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    CatLadder(visit).Claim(asked.id(), visit);
  });
}

}  // namespace game::world
