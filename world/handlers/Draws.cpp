#include "app/text/PackedItems.h"
#include "engine/text/Format.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Exploration.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Rounds.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/Par.h"

// Card draws, the limited one too.
namespace game::world {
namespace {

constexpr Report kNoRoomForCards{3001}, kDrawIsOver{3002}, kNoFreeDraw{3003},
    kTooFewLuckyPoints{3004};
constexpr int kBagEvent = 2, kLuckyCallEvent = 14, kDiscountEvent = 16, kLimitedEvent = 30;
constexpr int kPermanentBag = 1, kSeniorBag = 2, kDailyLimit = 2;
constexpr int kPointsOfLimitedDraw = 10;

/// Picks one of the entries, by its weight.
template <class Entry>
const Entry& PickByWeight(const std::vector<Entry>& entries, auto weightOf, Visit& visit) {
  int total = 0;
  for (const Entry& entry : entries) total += weightOf(entry);
  int lot = visit.Chance(std::max(total, 1));
  for (const Entry& entry : entries) {
    if ((lot -= weightOf(entry)) < 0) return entry;
  }
  return entries.at(0);
}

/// Refuses if the card bag is full. A draw that begins with room may fill it beyond its size.
bool HasRoomForCards(Visit& visit) {
  const int cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size();
  if (cards < visit.Has(ItemType::CardLibCapacity)) return true;
  visit.Refuse(kNoRoomForCards);
  return false;
}

// --- The bags

Usercb& RecordOfBag(const Row& bag, Visit& visit) {
  auto& records = *visit.role.game.Change(Msg::Reqgetusercardbag_Pb).mutable_usercb();
  const auto known = std::ranges::find(records, bag.Int("id"), &Usercb::b_id);
  Usercb& record = known != records.end() ? *known : *records.Add();
  const bool isNewDay =
      bag.Int("sell_type") == kDailyLimit && DayOf(record.buy_time()) != DayOf(visit.Now());
  record.set_uid(visit.role.uid);
  record.set_b_id(bag.Int("id"));
  record.set_num(record.num());
  record.set_next_free(record.next_free());
  record.set_buy_num(isNewDay ? 0 : record.buy_num());
  record.set_buy_time(visit.Now());
  return record;
}

/// The client turns the day by the device's clock, the world by its own. So the counts that it
/// tells are today's, and dated now.
void UpdateBagRecords(Visit& visit) {
  const auto known = visit.role.game.Read(Msg::Reqgetusercardbag_Pb).usercb();
  for (const Usercb& record : known) {
    const auto bag = visit.realm.rows.Find("DB/general_card_bag", record.b_id());
    if (bag) RecordOfBag(*bag, visit);
  }
}

bool IsBagOnOffer(const Row& bag, const Visit& visit) {
  return bag.Int("type") == kPermanentBag ||
         std::ranges::any_of(RunningActivities(visit), [&](const Row& event) {
           return event.Int("a_id") == kBagEvent && event.Int("value") == bag.Int("id");
         });
}

/// The percentage that his VIP level takes off a permanent bag's price ("use") or wait.
int VipShareOfBag(const Row& bag, const std::string& column, const Visit& visit) {
  if (bag.Int("type") != kPermanentBag) return 0;
  return VipRight((bag.Int("class") == kSeniorBag ? column : "common_" + column).c_str(), visit);
}

ItemData PriceOfDraw(const Row& bag, bool isTen, const Visit& visit) {
  const Items ticket = bag.ItemsIn("need_prop");
  if (!isTen && !ticket.empty() && visit.Has(ticket[0]) > 0) return ticket[0];
  ItemData price = bag.ItemsIn(isTen ? "serial_need" : "need").at(0);
  price.num = int(float(price.num) - float(price.num * VipShareOfBag(bag, "use", visit)) * 0.01f);
  if (const auto sale = RunningActivity(visit, kDiscountEvent)) {
    price.num = int(std::ceil(float(sale->Int("value")) * 0.1f * float(price.num) * 0.1f));
  }
  return price;
}

bool PayForDraw(const Requsecardbag_Pb& asked, const Row& bag, Usercb& record, Visit& visit) {
  if (asked.free() != 1) return visit.Pay({PriceOfDraw(bag, asked.is_serial() == 1, visit)});
  const int wait = bag.Int("free_interval");
  if (asked.is_serial() == 1 || wait <= 0 || record.next_free() > visit.Now()) {
    visit.Refuse(kNoFreeDraw);
    return false;
  }
  record.set_next_free(visit.Now() + wait -
                       wait * VipShareOfBag(bag, "free_interval", visit) / 100);
  return true;
}

/// A role's very first draw is a general whom he lacks.
int DrawCard(const Row& bag, bool isGuaranteed, Visit& visit) {
  const bool isFirst = visit.role.notes.Once("draws/first");
  const auto& owned = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  std::vector<Row> pool, lacking;
  for (const Row& row : visit.realm.rows.All("DB/general_card_prob")) {
    if (row.Int("b_id") != bag.Int("id")) continue;
    pool.push_back(row);
    const auto isHim = [&](const Gbagitem& card) {
      return GeneralOf(card.c_id()) == GeneralOf(row.Int("c_id"));
    };
    if (isFirst && row.Int("must_prob") > 0 && std::ranges::none_of(owned, isHim))
      lacking.push_back(row);
  }
  const char* weight = isGuaranteed ? "must_prob" : "prob";
  return PickByWeight(
             lacking.empty() ? pool : lacking, [=](const Row& row) { return row.Int(weight); },
             visit)
      .Int("c_id");
}

void DrawFromBag(const Requsecardbag_Pb& asked, Visit& visit) {
  const auto bag = visit.realm.rows.Find("DB/general_card_bag", asked.id());
  if (!bag || !IsBagOnOffer(*bag, visit)) return visit.Refuse(kDrawIsOver);
  if (visit.Level() < bag->Int("need_lv")) return visit.Refuse(TooLowLevel);
  const bool isTen = asked.is_serial() == 1;
  const int count = isTen ? 10 : 1, limit = bag->Int("sell_num"),
            guarantee = bag->Int("must_need_num");
  Usercb& record = RecordOfBag(*bag, visit);
  if (limit > 0) record.set_buy_num(record.buy_num() + count);
  if (limit > 0 && record.buy_num() > limit) return visit.Refuse(SoldOut);
  if (!HasRoomForCards(visit) || !PayForDraw(asked, *bag, record, visit)) return;
  if (!isTen && guarantee > 0) record.set_num((record.num() + 1) % guarantee);

  // Ten draws hold a guaranteed card of their own.
  const int guaranteed = guarantee <= 0      ? -1
                         : isTen             ? visit.Chance(count)
                         : record.num() == 0 ? 0
                                             : -1;
  const auto luckyCall = RunningActivity(visit, kLuckyCallEvent);
  Resusecardbag_Pb answer;
  answer.mutable_getitems_pb();
  for (int i = 0; i < count; ++i) {
    answer.add_getcard(DrawCard(*bag, i == guaranteed, visit));
    visit.Give({ItemType::Card, answer.getcard(i), 1});
    if (!luckyCall || bag->Int("class") != kSeniorBag) continue;
    answer.add_luckys(TextParts(luckyCall->Text("value"), '|').Int(0));
    visit.role.notes.Number("draws/lucky") += answer.luckys(i);
  }
  visit.Answer(Msg::Resusecardbag_Pb, answer);
  CountDeed(Deed::Draw, visit, count);
}

// --- Lucky points

Rescommon_Pb Saying(int number) {
  Rescommon_Pb answer;
  answer.set_is_ok(number);
  return answer;
}

void CallForLuckyPoints(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto event = RunningActivity(visit, kLuckyCallEvent);
  for (const TextParts& offer : TextParts::Entries(event ? event->Text("value") : "")) {
    if (offer.Count() < 2 || offer.Int(0) != asked.id()) continue;
    int& points = visit.role.notes.Number("draws/lucky");
    if (points < offer.Int(1)) return visit.Refuse(kTooFewLuckyPoints);
    if (!HasRoomForCards(visit)) return;
    points -= offer.Int(1);
    visit.Give({ItemType::Card, asked.id(), 1});
    return visit.Answer(Msg::Resuselucky, Saying(1));
  }
  visit.Refuse(kDrawIsOver);
}

// --- The limited draw

/// The parts of the event's value. Each entry is a key and rewards; a prize's key is its weight.
struct LimitedDraw {
  explicit LimitedDraw(const Row& event) {
    const TextParts value(event.Text("value"), '|'), pool(value.Text(1), 'd');
    prizes = TextParts::Entries(pool.Text(0), 'c');
    leastPoints = pool.Int(5);
    ranks = TextParts::Entries(value.Text(3), 'c');
  }
  std::vector<TextParts> prizes, ranks;
  int leastPoints;
};

std::string PointsNote(const Round& round) { return round.Note("draws/points"); }

/// The chests that the points of a round open.
Ladder PointsChests(const Round& round, Visit& visit) {
  return Ladder::OfText(EventValue(kLimitedEvent, visit).Text(2),
                        visit.role.notes.Number(PointsNote(round)), round.Note("draws/chests"));
}

std::vector<Ranked> LimitedRanking(const Round& round, const Visit& visit) {
  const auto pointsOf = [&](const Lord& lord) {
    return GainedSoFar(lord.level * lord.level / 40, round, visit) * kPointsOfLimitedDraw;
  };
  return visit.realm.cast.Ranking(pointsOf,
                                  std::as_const(visit.role.notes).Number(PointsNote(round)));
}

int OwnRank(const std::vector<Ranked>& ranking) {
  return std::ranges::find(ranking, nullptr, &Ranked::lord)->rank;
}

void TellLimitedStatus(const Reqsportsrank_Pb& asked, Visit& visit) {
  const Round round = RoundOf(visit);
  const std::vector<Ranked> ranking = LimitedRanking(round, visit);
  Resgetdraw_Pb status;
  status.set_value(visit.role.notes.Number(PointsNote(round)));
  status.set_rank(OwnRank(ranking));
  status.set_have_free(visit.role.today.Number("draws/free") == 0);
  status.set_get_reward(PointsChests(round, visit).Claimed(visit));
  for (const Ranked& place : ranking | std::views::take(std::max(asked.num(), 0))) {
    Rankitem& item = *status.add_rankitem();
    item.set_uid(place.lord ? place.lord->uid : visit.role.uid);
    item.set_name(place.lord ? place.lord->name : visit.Main().name());
    item.set_rank(place.rank);
    item.set_value(place.value);
  }
  visit.Answer(Msg::Resgetdraw_Pb, status);
}

Resovererrand_Pb Granting(const Items& rewards, Visit& visit) {
  visit.Give(rewards);
  Resovererrand_Pb answer;
  WriteItems(rewards, *answer.mutable_ereward());
  return answer;
}

void DrawLimited(const Reqdodraw_Pb& asked, Visit& visit) {
  const auto event = RunningActivity(visit, kLimitedEvent);
  if (!event) return visit.Refuse(kDrawIsOver);
  if (!HasRoomForCards(visit)) return;
  const bool isTen = asked.is_serial() == 1;
  const int gold =
      visit.realm.rows.Setting(isTen ? "activity_draw_serial_gold" : "activity_draw_gold");
  if (asked.free() == 1) {
    if (isTen || !visit.role.today.Once("draws/free")) return visit.Refuse(kNoFreeDraw);
  } else if (!visit.Pay({{ItemType::Gold, 0, gold}})) {
    return;
  }
  const LimitedDraw draw(*event);
  Items rewards;
  for (int i = 0; i < (isTen ? 10 : 1); ++i) {
    const TextParts& prize = PickByWeight(
        draw.prizes, [](const TextParts& one) { return one.Int(0); }, visit);
    rewards.push_back(ParseLetteredItems(prize.Text(1)).at(0));
    visit.role.notes.Number(PointsNote(RoundOf(visit))) += kPointsOfLimitedDraw;
  }
  visit.Answer(Msg::Resdodraw_Pb, Granting(rewards, visit));
  CountDeed(Deed::Draw, visit, isTen ? 10 : 1);
}

void OpenPointsChest(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (!RunningActivity(visit, kLimitedEvent)) return visit.Refuse(kDrawIsOver);
  const Items reward = PointsChests(RoundOf(visit), visit).Take(std::to_string(asked.id()), visit);
  visit.Answer(Msg::Resdodrawtargetreward_Pb, Granting(reward, visit));
}

void CloseLimitedDraw(Visit& visit) {
  const auto round = RoundJustEnded(visit);
  if (round) MailMissed("限时神将积分", PointsChests(*round, visit).TakeMissed(visit), visit);
}

/// Pays what his rank has earned in the last round in which he played, once that has ended.
void PayLimitedRank(Visit& visit) {
  const int now = RoundOf(visit).number;
  const Round last{.number = std::exchange(visit.role.notes.Number("draws/round"), now)};
  const auto event = RunningActivity(visit, kLimitedEvent);
  if (!event || last.number == now) return;
  const LimitedDraw draw(*event);
  const int points = visit.role.notes.Number(PointsNote(last));
  const int rank = OwnRank(LimitedRanking(last, visit));
  for (const TextParts& band : draw.ranks) {
    const TextParts ranks(band.Text(0), '-');
    if (points < draw.leastPoints || rank < ranks.Int(0) || rank > ranks.Int(1)) continue;
    SendMail(visit, "限时神将排名奖励",
             engine::Format("上一期限时神将已经揭榜，主公名列第{0}，奖励随信奉上。", rank),
             ParseLetteredItems(band.Text(1)));
  }
}

}  // namespace

void AddDraws(Handlers& handlers) {
  handlers.On(Msg::Reqgetusercardbag_Pb, UpdateBagRecords);
  handlers.On(Msg::Requsecardbag_Pb, DrawFromBag);
  handlers.On(Msg::Reqgetluckyinfo, [](Visit& visit) {
    visit.Answer(Msg::Resgetluckyinfo, Saying(visit.role.notes.Number("draws/lucky")));
  });
  handlers.On(Msg::Requselucky, CallForLuckyPoints);
  handlers.On(Msg::Reqgetdraw_Pb, TellLimitedStatus);
  handlers.On(Msg::Reqdodraw_Pb, DrawLimited);
  handlers.On(Msg::Reqdodrawtargetreward_Pb, OpenPointsChest);
  handlers.OnNewDay(CloseLimitedDraw);
  handlers.OnNewDay(PayLimitedRank);
}

}  // namespace game::world
