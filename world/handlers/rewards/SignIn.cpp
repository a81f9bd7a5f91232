// The monthly sign-in, and the rewards for staying online in the first days.
#include <chrono>

#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/GeneralOfMonth.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

/// A month in his calendar: this one, unless told.
class SignCalendar {
 public:
  explicit SignCalendar(Visit& visit, const std::string& pastMonth = "")
      : today(OnHisDevice(visit.Now(), visit)),
        month(pastMonth.empty() ? today.Text("yyyyMM") : pastMonth),
        visit(visit) {}

  int DayCount() const {
    namespace chrono = std::chrono;
    const auto last = chrono::year(today.year) / today.month / chrono::last;
    return int(unsigned(last.day()));
  }
  int Month() const { return engine::ParseInt(month.substr(4)).value_or(1); }
  int SignedCount() const { return int(ParseInts(visit.role.notes.Text(Note("days"))).size()); }

  /// He can make up the days since the date of his registration, which counts without a zone.
  bool MayMakeUp(int day) const {
    const auto joined = engine::WallTime::At(visit.Main().register_time(), 0);
    return day >= 1 && day < today.day &&
           std::tie(today.year, today.month, day) >=
               std::tie(joined.year, joined.month, joined.day);
  }

  Ladder Days() const {
    Ladder days{Note("days"), {}};
    for (const Row& row : visit.realm.rows.All("DB/sign_day")) {
      const bool isDoubled = row.Int("vip") != 0 && visit.Main().vip_lv() >= row.Int("vip");
      const int day = row.Int("day");
      days.rungs.push_back({row.Text("day"), day == today.day || MayMakeUp(day),
                            WithCityBonus(Times(row.ItemsIn("reward"), isDoubled ? 2 : 1), visit)});
    }
    return days;
  }

  Ladder Chests() const {
    Ladder chests{Note("chests"), {}};
    for (const TextParts& chest :
         TextParts::Entries(visit.realm.rows.SettingText("sign_count_reward"))) {
      const Items items = ParsePackedItems(chest.Text(1), ';', ',');
      chests.rungs.push_back(
          {chest.Text(0), SignedCount() >= chest.Int(0), WithCityBonus(items, visit)});
    }
    return chests;
  }

  /// The days of the month on which he has paid. Each unlocks the next VIP day.
  std::vector<int> PayDays() const { return ParseInts(visit.role.notes.Text(Note("paid"))); }
  void NotePayment() {
    if (std::ranges::count(PayDays(), today.day) == 0 && PayDays().size() < VipDays().rungs.size())
      Append(visit.role.notes.Text(Note("paid")), std::to_string(today.day));
  }

  Ladder VipDays() const {
    Ladder days = Ladder::OfRows(visit.realm.rows.All("DB/sign_vip"), "day", int(PayDays().size()),
                                 Note("vip"));
    for (Ladder::Rung& day : days.rungs) day.reward = WithCityBonus(day.reward, visit);
    return days;
  }

  const engine::WallTime today;
  const std::string month;  // "202012"

 private:
  std::string Note(const char* what) const { return engine::Format("sign/{0}/{1}", month, what); }

  Visit& visit;
};

void TellSignMonth(Visit& visit) {
  Rows& rows = visit.realm.rows;
  const SignCalendar calendar(visit);
  Resserversign_Pb month;
  month.set_sign_month(calendar.month);
  month.set_count_day(calendar.SignedCount());
  month.set_sign_info(calendar.Days().Claimed(visit));
  month.set_use_count_day(calendar.Chests().Claimed(visit));
  for (const Row& day : rows.All("DB/sign_day")) {
    if (day.Int("day") <= calendar.DayCount())
      month.add_sign(day.Text("reward") + ":" + day.Text("vip"));
  }

  const Ladder vipDays = calendar.VipDays();
  std::string unlocked;
  for (int number = 0; const int payDay : calendar.PayDays()) {
    ++number;
    Append(unlocked, engine::Format("{0}:{1}:{2}", number,
                                    int(vipDays.IsClaimed(std::to_string(number), visit)), payDay));
  }
  month.set_vip_sign_info(unlocked.empty() ? "0" : unlocked);
  for (const Row& day : rows.All("DB/sign_vip")) month.add_vip_sign(day.Text("reward"));

  month.set_month_general(GeneralOfMonth(calendar.today.month, visit));
  visit.Answer(Msg::Resserversign_Pb, month);
}

void CloseSignMonth(Visit& visit) {
  const std::string month = SignCalendar(visit).month;
  const std::string last = std::exchange(visit.role.notes.Text("sign/month"), month);
  if (last.empty() || last == month) return;
  const SignCalendar past(visit, last);
  const Items chests = past.Chests().TakeMissed(visit);
  NoteLetters(chests, past.Month(), visit);
  MailMissed("每日签到", Summed(chests, past.VipDays().TakeMissed(visit)), visit);
}

void ClaimChest(const Reqonlyday_Pb& asked, Visit& visit) {
  const SignCalendar calendar(visit);
  const Items reward = calendar.Chests().Take(std::to_string(asked.day()), visit);
  NoteLetters(reward, calendar.Month(), visit);
  visit.Give(reward);
  AnswerGranted(visit);
}

void SignDay(int day, Visit& visit) {
  ++visit.role.notes.Number("tally/sign");
  SignCalendar(visit).Days().Claim(day, visit);
}

void MakeUpDay(const Reqonlyday_Pb& asked, Visit& visit) {
  if (!SignCalendar(visit).MayMakeUp(asked.day())) return visit.Refuse();
  if (visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("sign_over_sign_need_gold")}}))
    SignDay(asked.day(), visit);
}

// --- Time online. A step's wait begins with the claim before it, or with the day.

std::optional<Row> OnlineStep(int day, int number, const Visit& visit) {
  return visit.realm.rows.FindWhere("DB/online_reward", {{"day", day}, {"num", number}});
}

void StartOnlineWait(Visit& visit) {
  Notes& notes = visit.role.notes;
  const auto step = OnlineStep(notes.Number("online/day"), notes.Number("online/used") + 1, visit);
  visit.ChangeMain().set_next_online_reward_time(step ? visit.Now() + step->Int("time") * kMinute
                                                      : 0);
}

/// The days since his registration, from 1.
int OnlineDay(const Visit& visit) {
  return DayOnHisDevice(visit.Now(), visit) - DayOnHisDevice(visit.Main().register_time(), visit) +
         1;
}

/// A step is earned once he is here, on its day, with its wait over.
void NoteEarnedStep(Visit& visit) {
  Notes& notes = visit.role.notes;
  const int due = visit.Main().next_online_reward_time();
  if (due > 0 && visit.Now() >= due && notes.Number("online/day") == OnlineDay(visit))
    notes.Number("online/earned") = due;
}

/// The step that he had earned and not claimed as its day ended comes by mail.
void MailOnlineStep(Visit& visit) {
  const Notes& notes = visit.role.notes;
  const auto step = OnlineStep(notes.Number("online/day"), notes.Number("online/used") + 1, visit);
  if (step && notes.Number("online/earned") == visit.Main().next_online_reward_time())
    MailMissed("在线", step->ItemsIn("reward"), visit);
}

Resonlinereward_Pb OnlineState(Visit& visit) {
  Notes& notes = visit.role.notes;
  const int day = OnlineDay(visit);
  if (notes.Number("online/day") != day) {
    MailOnlineStep(visit);
    notes.Number("online/day") = day;
    notes.Number("online/used") = 0;
    StartOnlineWait(visit);
  }
  Resonlinereward_Pb state;
  state.set_day(day);
  state.set_use_num(notes.Number("online/used"));
  state.set_next_time(visit.Main().next_online_reward_time());
  return state;
}

void ClaimOnlineStep(Visit& visit) {
  const Resonlinereward_Pb state = OnlineState(visit);
  const auto step = OnlineStep(state.day(), state.use_num() + 1, visit);
  if (!step || visit.Now() < state.next_time()) return visit.Refuse(NotEarnedYet);
  ++visit.role.notes.Number("online/used");
  StartOnlineWait(visit);
  visit.Give(step->ItemsIn("reward"));
  visit.Answer(Msg::Resdogetonlinereward_Pb, OnlineState(visit));
}

}  // namespace

bool HasSignReward(Visit& visit) {
  const SignCalendar calendar(visit);
  return !calendar.Days().IsClaimed(std::to_string(calendar.today.day), visit) ||
         calendar.Chests().HasClaim(visit) || calendar.VipDays().HasClaim(visit);
}

void AddSignIn(Handlers& handlers) {
  handlers.OnPay([](int, Visit& visit) { SignCalendar(visit).NotePayment(); });
  handlers.On(Msg::Reqserversign_Pb, TellSignMonth);
  handlers.On(Msg::Reqsign_Pb, [](Visit& visit) { SignDay(SignCalendar(visit).today.day, visit); });
  handlers.On(Msg::Reqonlyday_Pb, MakeUpDay);
  handlers.On(Msg::Requsecountday_Pb, ClaimChest);
  handlers.On(Msg::Reqvipsign_Pb, [](const Reqonlyday_Pb& asked, Visit& visit) {
    SignCalendar(visit).VipDays().Claim(asked.day(), visit);
  });

  handlers.OnLogin(CloseSignMonth);
  handlers.OnNewDay(CloseSignMonth);

  handlers.OnLogin(OnlineState);
  handlers.OnNewDay(OnlineState);
  handlers.OnBeat(NoteEarnedStep);
  handlers.On(Msg::Reqonlinereward_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resonlinereward_Pb, OnlineState(visit)); });
  handlers.On(Msg::Reqdogetonlinereward_Pb, ClaimOnlineStep);
}

}  // namespace game::world
