// Salaries, guild money and its shop.
#include "net/messages/Login.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Shelf.h"

namespace game::world {
namespace {

constexpr Report kPaidAllSalaries{2620}, kMemberLevelIsTooLow{2621};

// --- Salaries. Each that was paid yesterday raises today's.

constexpr int kFirstSalaryPrice = 100, kSalaryPriceStep = 50, kMembersWhoPay = 2;

constexpr const char* kSalaryTaken = "member/salaryTaken";  // a note of today
constexpr std::string_view kPayments = "guild/payments/";
std::string PaymentsNote(int day) { return Format("{0}{1}", kPayments, day); }

int PriceOfSalary(Visit& visit) {
  return kFirstSalaryPrice + kSalaryPriceStep * visit.role.today.Number("member/salaries");
}

void CountSalary(const std::string& payer, int moment, Visit& visit) {
  std::erase_if(visit.role.notes.numbers, [&](const auto& note) {
    return note.first.starts_with(kPayments) && note.first < PaymentsNote(DayOf(moment) - 1);
  });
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

Items SalaryOf(int day, const Visit& visit) {
  const int percent = visit.realm.rows.Setting("union_send_salaries_buff") *
                      std::as_const(visit.role.notes).Number(PaymentsNote(day - 1));
  Items salary = ParseItems(visit.realm.rows.SettingText("union_salaries"));
  for (ItemData& item : salary) item.num += item.num * percent / 100;
  return WithCityBonus(salary, visit);
}

void TakeSalary(Visit& visit) {
  if (!visit.role.today.Once(kSalaryTaken)) return visit.Refuse(HadAlready);
  Earn(SalaryOf(DayOf(visit.Now()), visit), visit);
  visit.Answer(Msg::Resgetsalaries, Granted());
}

/// What he has left lying on his last day.
void MailSalary(Visit& visit) {
  if (HasGuild(visit) && std::as_const(visit.lastDay).Number(kSalaryTaken) == 0)
    MailMissed("军饷", SalaryOf(DayOf(visit.Now()) - visit.daysPassed, visit), visit);
}

void TellGuildMoney(ReplyId<GameServer, Resuserunionmoney_Pb> reply, Visit& visit) {
  Resuserunionmoney_Pb answer;
  answer.set_union_money(visit.Has(ItemType::UnionShare));
  visit.Answer(reply, answer);
}

// --- The shop

constexpr int kGuildShop = 3;
constexpr Shelf kGuildShelf{"DB/union_shop_prop", "member/goods/"};

void BuyGuildGoods(const Reqshopbuy_Pb& asked, Visit& visit) {
  if (!MemberHandlers::Admits(kMember, visit)) return;
  const auto goods = kGuildShelf.Find(asked, visit);
  if (!goods) return;
  if (GuildLevel(visit) < goods->Int("need_union_lv")) return visit.Refuse(kGuildLevelIsTooLow);
  if (OwnMemberLevel(visit) < goods->Int("need")) return visit.Refuse(kMemberLevelIsTooLow);
  const auto pay = [&](int price) { return visit.Pay({{ItemType::UnionShare, 0, price}}); };
  if (kGuildShelf.Sell(*goods, asked.num(), visit, pay)) CountDeed(Deed::Purchase, visit);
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
  return std::as_const(visit.role.today).Number(kSalaryTaken) == 0;
}

void AddGuildRiches(MemberHandlers& handlers) {
  handlers.On(Msg::Requnionsalariesinfo_Pb, TellSalaries);
  handlers.On(Msg::Reqsendsalaries, PaySalary);
  handlers.On(Msg::Reqgetsalaries, TakeSalary);
  handlers.all.OnNewDay(MailSalary);
  handlers.On(Msg::Requnionsendsalarieslog_Pb, [](Visit&) {});
  handlers.all.On(Msg::Requserunionmoney_Pb,
                  [](Visit& visit) { TellGuildMoney(Msg::Resuserunionmoney_Pb, visit); });
  handlers.On(Msg::Reqonlytype_Pb,
              [](auto&, Visit& visit) { TellGuildMoney(Msg::ResGetunionrank_Pb, visit); });
  handlers.On(Msg::Reqgetuserbuygold_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resgetuserbuygold_Pb, Granted()); });
  handlers.all.On(Msg::Requnionshop_Pb, [](Visit& visit) { kGuildShelf.TellPurchases(visit); });
  handlers.all.On(Msg::Requnionpropprice_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resunionpropprice_Pb, kGuildShelf.Prices(visit));
  });
  handlers.all.OnSome(
      Msg::Reqshopbuy_Pb, [](const Reqshopbuy_Pb& asked) { return asked.type() == kGuildShop; },
      BuyGuildGoods);
}

}  // namespace game::world
