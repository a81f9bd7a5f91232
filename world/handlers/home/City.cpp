/*
 * Turns experience into city levels, whether it comes from a purchase, from the passing nights or
 * from a gained item. All three end in GrowCity, which changes the one saved city record, and
 * NextCityLevel reads its level back to find the next threshold. The price of a purchase depends
 * on a counter in the notes, which only BuyCityExp raises.
 */
#include "net/messages/Home.pb.h"
#include "world/handlers/home/Home.h"
#include "world/rules/Calendar.h"
#include "world/rules/CityBonus.h"

// The city grows by itself each day, and faster for gold.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCityIsComplete{2201};
constexpr const char* kCityPurchases = "home/cityPurchases";

// Empty once the table has no row for the next level, which is how the callers know that the city
// is complete.
std::optional<Row> NextCityLevel(const Visit& visit) {
  const int level = visit.role.game.Read(Msg::Reqgetusercityinfo).lv();
  return visit.realm.rows.Find("DB/city_lv", level + 1, "lv");
}

void GrowCity(int experience, Visit& visit) {
  Resgetusercityinfo_Pb& city = visit.role.game.Change(Msg::Reqgetusercityinfo);
  // Added in 64 bits, so a large gain cannot overflow.
  int64_t left = int64_t(city.exp()) + experience;
  auto next = NextCityLevel(visit);
  // One gain may bring several levels, so the row is looked up again after each. With 80 held, 150
  // gained and thresholds of 100 and 120, two levels are reached and 10 is left.
  for (; next && left >= next->Int("need_exp"); next = NextCityLevel(visit)) {
    left -= next->Int("need_exp");
    city.set_lv(city.lv() + 1);
  }
  // At the last level the surplus is dropped.
  city.set_exp(next ? int(left) : 0);
}

/// Only a purchase changes it: the client keeps the last price that it was told, also overnight.
int PriceOfCityExp(const Visit& visit) {
  constexpr int kFirst = 50, kStep = 10;
  return kFirst + kStep * std::as_const(visit.role.notes).Number(kCityPurchases);
}

void TellCityPrice(Visit& visit) {
  Resbuycityexpneed_Pb answer;
  answer.set_need_gold(PriceOfCityExp(visit));
  visit.Answer(Msg::ResgetBuyCityExpNeed, answer);
}

void BuyCityExp(Visit& visit) {
  if (!HasCity(visit)) return visit.Refuse(TooLowLevel);
  if (!NextCityLevel(visit)) return visit.Refuse(kCityIsComplete);
  if (!visit.Pay({{ItemType::Gold, 0, PriceOfCityExp(visit)}})) return;
  // Raised before the answer, which thus names the next price: after paying 50 he is told 60.
  ++visit.role.notes.Number(kCityPurchases);
  GrowCity(visit.realm.rows.Setting("city_buy_add_exp"), visit);
  Resbuycityexp_Pb answer;
  answer.set_lv(visit.role.game.Read(Msg::Reqgetusercityinfo).lv());
  answer.set_exp(visit.role.game.Read(Msg::Reqgetusercityinfo).exp());
  answer.set_need_gold(PriceOfCityExp(visit));
  visit.Answer(Msg::ResbuyCityExp, answer);
}

}  // namespace

void AddCity(Handlers& handlers) {
  handlers.On(Msg::ReqgetBuyCityExpNeed, TellCityPrice);
  handlers.On(Msg::ReqbuyCityExp, BuyCityExp);
  handlers.OnNewDay([](Visit& visit) {
    const int nights = std::min(visit.daysPassed, kMostNights);
    if (HasCity(visit)) GrowCity(visit.realm.rows.Setting("city_auto_add_exp") * nights, visit);
  });
  handlers.OnGain([](const ItemData& item, Visit& visit) {
    if (item.type != ItemType::CityExp || item.num <= 0) return;
    // Experience counts even before he has a city; the client is just not told yet.
    GrowCity(item.num, visit);
    const Resgetusercityinfo_Pb city = visit.role.game.Read(Msg::Reqgetusercityinfo);
    if (HasCity(visit)) visit.Tell(Msg::Resgetusercityinfo, city);
  });
}

}  // namespace game::world
