#include "app/text/Fields.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Rounds.h"

// The goods of "shop_prop": how many one may buy, and buying them.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr const char* kGoods = "DB/shop_prop";
constexpr int kUnlimited = 1, kDaily = 2;  // sell_type
constexpr ItemType kCurrencies[] = {{}, ItemType::Coin, ItemType::Gold, ItemType::Friendship};

/// What the player has bought of something so far, or today.
Shopitem& BoughtOf(const Row& goods, Visit& visit) {
  const int id = goods.Int("id");
  auto& shop = visit.role.game.Change(Msg::Requpshopitem_Pb);
  for (Shopitem& item : *shop.mutable_shopitem()) {
    if (item.s_id() != id) continue;
    const bool isOver = DayOf(item.buy_time()) < DayOf(visit.Now());
    if (goods.Int("sell_type") == kDaily && isOver) item.set_num(0);
    return item;
  }
  Shopitem& fresh = *shop.add_shopitem();
  fresh.set_s_id(id);
  return fresh;
}

/// Some goods are kept for VIP levels: "vip:3".
bool IsFor(int vipLevel, const Row& goods) {
  const Fields need(goods.Text("need"), ':');
  return need.Text(0) != "vip" || vipLevel >= need.Int(1);
}

/// The limit of a row is one number, or one for each VIP level: "0:1|1:2".
int LimitOf(const Row& goods, int vipLevel) {
  const std::string text = goods.Text("sell_num");
  if (text.find('|') == text.npos) return engine::ToInt(text);
  int limit = 0;
  for (Fields level : Fields::Entries(text, '|', ':')) {
    if (level.Int(0) <= vipLevel) limit = level.Int(1);
  }
  return limit;
}

ItemData PriceOf(const Row& goods) {
  const int currency = std::clamp(goods.Int("money_type"), 1, 3);
  return {kCurrencies[currency], 0, goods.Int("price")};
}

void TellCounts(const Reqshoppropinfo_Pb& asked, Visit& visit) {
  const auto goods =
      visit.realm.rows.FindWhere(kGoods, {{"item_type", asked.type()}, {"item_id", asked.id()}});
  if (!goods) return visit.Refuse();
  Resshoppropinfo_Pb answer;
  answer.set_id(goods->Int("id"));
  answer.set_num(BoughtOf(*goods, visit).num());
  answer.set_max_num(LimitOf(*goods, visit.Main().vip_lv()));
  answer.set_price(goods->Int("price"));
  visit.Answer(Msg::Resshoppropinfo, answer);
}

void Buy(const Reqshopbuy_Pb& asked, Visit& visit) {
  const auto goods = visit.realm.rows.Find(kGoods, asked.id());
  if (!goods || asked.num() < 1) return visit.Refuse();
  if (!IsFor(visit.Main().vip_lv(), *goods)) return visit.Refuse(TooLowVip);
  Shopitem& bought = BoughtOf(*goods, visit);
  const bool isLimited = goods->Int("sell_type") != kUnlimited;
  if (isLimited && asked.num() > LimitOf(*goods, visit.Main().vip_lv()) - bought.num()) {
    return visit.Refuse(SoldOut);
  }
  if (!visit.Pay(Times({PriceOf(*goods)}, asked.num()))) return;
  bought.set_num(bought.num() + asked.num());
  bought.set_buy_time(visit.Now());
  visit.Give({goods->Int("item_type"), goods->Int("item_id"), asked.num()});
}

Resactivity_Pb ActivityList(const Visit& visit) {
  const Round round = RoundOf(visit);
  Resactivity_Pb list;
  list.set_closest_time(round.end);
  for (const Row& row : RunningActivities(visit)) {
    Activity& event = *list.add_activity();
    event.set_a_id(row.Int("a_id"));
    event.set_name(row.Text("name"));
    event.set_content(row.Text("content"));
    event.set_pic(row.Text("pic"));
    event.set_value(row.Text("value"));
    event.set_start_time(round.start);
    event.set_end_time(round.end + row.Int("extra_days") * kDay);
  }
  return list;
}

/// Tells of the events that a new level has brought.
void TellNewActivities(const ItemData& gained, Visit& visit) {
  if (gained.type != ItemType::Exp && gained.type != ItemType::Lv) return;
  const Resactivity_Pb list = ActivityList(visit);
  int& told = visit.role.notes.Number("activities/told");
  if (std::exchange(told, list.activity_size()) != list.activity_size())
    visit.Tell(Msg::Resactivity_Pb, list);
}

}  // namespace

void AddActivities(Handlers& handlers) {
  handlers.On(Msg::Reqactivity_Pb, [](Visit& visit) {
    const Resactivity_Pb list = ActivityList(visit);
    visit.role.notes.Number("activities/told") = list.activity_size();
    visit.Answer(Msg::Resactivity_Pb, list);
  });
  handlers.OnGain(TellNewActivities);
  handlers.On(Msg::Reqshoppropinfo, TellCounts);
  handlers.On(Msg::Reqshopbuy_Pb, Buy);
}

}  // namespace game::world
