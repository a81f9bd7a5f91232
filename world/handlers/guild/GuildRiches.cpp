// Salaries, guild money and its shop.
#include "app/tools/PriceFormula.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"

namespace game::world {
namespace {

constexpr Report kPaidAllSalaries{2620}, kMemberLevelIsTooLow{2621};

// --- Salaries. Each that was paid yesterday raises today's.

constexpr int kFirstSalaryPrice = 100, kSalaryPriceStep = 50, kMembersWhoPay = 2;

std::string PaymentsNote(int day) { return Format("guild/payments/{0}", day); }

int PriceOfSalary(Visit& visit) {
  return kFirstSalaryPrice + kSalaryPriceStep * visit.role.today.Number("member/salaries");
}

void CountSalary(const std::string& payer, int moment, Visit& visit) {
  ++visit.role.notes.Number(PaymentsNote(DayOf(moment)));
  Salarieslog& entry =
      AddNewest(*visit.role.game.Change(Msg::Requnionsendsalarieslog_Pb).mutable_salarieslog());
  entry.set_name(payer);
  entry.set_action_time(DateText(moment));
}

void TellSalaries(Visit& visit) {
  Resunionsalariesinfo_Pb answer;
  answer.set_send_num(visit.role.today.Number("member/salaries"));
  answer.set_is_use(!HasSalary(visit));
  answer.set_pre_num(visit.role.notes.Number(PaymentsNote(DayOf(visit.Now()) - 1)));
  answer.set_day_num(visit.role.notes.Number(PaymentsNote(DayOf(visit.Now()))));
  answer.set_mem_lv(OwnMemberLevel(visit));
  answer.set_send_need_gold(PriceOfSalary(visit));
  visit.Answer(Msg::Resunionsalariesinfo_Pb, answer);
}

void PaySalary(Visit& visit) {
  Rows& rows = visit.realm.rows;
  if (GuildLevel(visit) < rows.Setting("union_send_lv")) return visit.Refuse(kGuildLevelIsTooLow);
  const int most =
      rows.Find("DB/union_mem_lv", OwnMemberLevel(visit), "lv").value().Int("send_salaries_num");
  if (visit.role.today.Number("member/salaries") >= most) return visit.Refuse(kPaidAllSalaries);
  if (!visit.Pay({{ItemType::Gold, 0, PriceOfSalary(visit)}})) return;
  ++visit.role.today.Number("member/salaries");
  CountSalary(visit.Main().name(), visit.Now(), visit);
  WriteLog(Logged::PaidSalary, SignedByPlayer(visit), visit);
  Earn(WithCityBonus(ParseItems(rows.SettingText("union_send_salaries")), visit), visit);
  Resunionsendsalaries_Pb answer;
  answer.set_next_send_need_gold(PriceOfSalary(visit));
  visit.Answer(Msg::Ressendsalaries, answer);
}

void TakeSalary(Visit& visit) {
  if (!visit.role.today.Once("member/salaryTaken")) return visit.Refuse(HadAlready);
  const int percent = visit.realm.rows.Setting("union_send_salaries_buff") *
                      visit.role.notes.Number(PaymentsNote(DayOf(visit.Now()) - 1));
  Items salary = ParseItems(visit.realm.rows.SettingText("union_salaries"));
  for (ItemData& item : salary) item.num += item.num * percent / 100;
  Earn(WithCityBonus(salary, visit), visit);
  visit.Answer(Msg::Resgetsalaries, Granted());
}

void TellGuildMoney(ReplyId<GameServer, Resuserunionmoney_Pb> reply, Visit& visit) {
  Resuserunionmoney_Pb answer;
  answer.set_union_money(visit.Has(ItemType::UnionShare));
  visit.Answer(reply, answer);
}

// --- The shop

constexpr int kGuildShop = 3, kMostGuildGoodsAtOnce = 999;
constexpr const char* kGuildGoods = "DB/union_shop_prop";
enum GuildGoodsLimit { NoLimit = 1, LimitADay };

int& GuildGoodsBought(const Row& goods, Visit& visit) {
  Notes& notes = goods.Int("sell_type") == LimitADay ? visit.role.today : visit.role.notes;
  return notes.Number("member/goods/" + goods.Text("id"));
}

int PriceOfGuildGoods(const Row& goods, int count, Visit& visit) {
  if (goods.Int("price_type") == 1) return goods.Int("price") * count;
  return Formulamoney(goods.Text("m7b_price_formula"), GuildGoodsBought(goods, visit), count);
}

void TellGuildGoodsBought(Visit& visit) {
  Resupshopitem_Pb answer;
  answer.set_is_new(1);
  for (const Row& goods : visit.realm.rows.All(kGuildGoods)) {
    Shopitem& bought = *answer.add_shopitem();
    bought.set_s_id(goods.Int("id"));
    bought.set_num(GuildGoodsBought(goods, visit));
    bought.set_buy_time(visit.Now());
  }
  visit.Answer(Msg::Resupshopitem_Pb, answer);
}

void TellGuildPrices(Visit& visit) {
  Resshoppropprice_Pb answer;
  for (const Row& goods : visit.realm.rows.All(kGuildGoods)) {
    Fpprice& price = *answer.add_fpprice();
    price.set_id(goods.Int("id"));
    price.set_price(PriceOfGuildGoods(goods, 1, visit));
  }
  visit.Answer(Msg::Resunionpropprice_Pb, answer);
}

void BuyGuildGoods(const Reqshopbuy_Pb& asked, Visit& visit) {
  if (!MemberHandlers::Admits(kMember, visit)) return;
  const auto goods = visit.realm.rows.Find(kGuildGoods, asked.id());
  if (!goods || asked.num() < 1 || asked.num() > kMostGuildGoodsAtOnce) return visit.Refuse();
  if (GuildLevel(visit) < goods->Int("need_union_lv")) return visit.Refuse(kGuildLevelIsTooLow);
  if (OwnMemberLevel(visit) < goods->Int("need")) return visit.Refuse(kMemberLevelIsTooLow);
  const int left = goods->Int("sell_num") - GuildGoodsBought(*goods, visit);
  if (goods->Int("sell_type") != NoLimit && asked.num() > left) return visit.Refuse(SoldOut);
  if (!visit.Pay({{ItemType::UnionShare, 0, PriceOfGuildGoods(*goods, asked.num(), visit)}}))
    return;
  GuildGoodsBought(*goods, visit) += asked.num();
  visit.Give({goods->Int("item_type"), goods->Int("item_id"), asked.num()});
  CountDeed(Deed::Purchase, visit);
  Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  answer.set_next_price(PriceOfGuildGoods(*goods, 1, visit));
  visit.Answer(Msg::Resshopbuy_Pb, answer);
}

}  // namespace

void PayMembersSalaries(const GuildState& guild, Visit& visit) {
  if (guild.level < visit.realm.rows.Setting("union_send_lv")) return;
  for (const int moment : {visit.Now() - kDay, visit.Now()}) {
    if (visit.role.notes.Number(PaymentsNote(DayOf(moment))) > 0) continue;
    for (int i = 0; i < std::min<int>(kMembersWhoPay, int(guild.lords.size())); ++i) {
      CountSalary(guild.lords[size_t(i)].lord->name, moment, visit);
    }
  }
}

bool HasSalary(const Visit& visit) {
  return std::as_const(visit.role.today).Number("member/salaryTaken") == 0;
}

void AddGuildRiches(MemberHandlers& handlers) {
  handlers.On(Msg::Requnionsalariesinfo_Pb, TellSalaries);
  handlers.On(Msg::Reqsendsalaries, PaySalary);
  handlers.On(Msg::Reqgetsalaries, TakeSalary);
  handlers.On(Msg::Requnionsendsalarieslog_Pb, [](Visit&) {});
  handlers.all.On(Msg::Requserunionmoney_Pb,
                  [](Visit& visit) { TellGuildMoney(Msg::Resuserunionmoney_Pb, visit); });
  handlers.On(Msg::Reqonlytype_Pb,
              [](auto&, Visit& visit) { TellGuildMoney(Msg::ResGetunionrank_Pb, visit); });
  handlers.On(Msg::Reqgetuserbuygold_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resgetuserbuygold_Pb, Granted()); });
  handlers.all.On(Msg::Requnionshop_Pb, TellGuildGoodsBought);
  handlers.all.On(Msg::Requnionpropprice_Pb, TellGuildPrices);
  handlers.all.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kGuildShop; },
      BuyGuildGoods);
}

}  // namespace game::world
