/*
 * Notices a long absence on a new day and opens a period with login rewards, payment rewards and a
 * shop. Everything hangs on "back/since": IsBack measures the period from it, and BackNote builds
 * it into the names of the other notes, so a new value starts fresh counts without clearing old
 * ones. Whatever belongs to an old return must therefore be settled before Welcome changes it,
 * which is why CountDayBack calls CloseWelcome first.
 */
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Mail.h"

// Who has stayed away for a week is welcomed back for a week. The veteran has just returned.
namespace game::world {
namespace {

constexpr int kDaysAway = 7, kDaysWelcome = 7;

// Zero means that he has never been welcomed. Whole days are compared: a return on day 100 stays
// open through day 107 and is shut on day 108.
bool IsBack(const Visit& visit) {
  const int since = std::as_const(visit.role.notes).Number("back/since");
  return since != 0 && DayOf(visit.Now()) <= DayOf(since) + kDaysWelcome;
}

/// The name of a note that begins anew with each return.
std::string BackNote(const std::string& name, const Visit& visit) {
  return "back/" + name + "@" +
         std::to_string(std::as_const(visit.role.notes).Number("back/since"));
}

Ladder BackLogins(Visit& visit) {
  return Ladder::OfRows(visit.realm.rows.All("DB/back_login"), "id",
                        visit.role.notes.Number(BackNote("days", visit)),
                        BackNote("logins", visit));
}

Ladder BackPayments(Visit& visit) {
  return Ladder::OfRows(visit.realm.rows.All("DB/back_pay"), "num",
                        visit.role.notes.Number(BackNote("paid", visit)),
                        BackNote("payments", visit));
}

void Welcome(int loginDays, Visit& visit) {
  // This must be written before the line below, since BackNote takes the name from it. Three login
  // days put the return two days back, one day none.
  visit.role.notes.Number("back/since") = visit.Now() - (loginDays - 1) * kDay;
  visit.role.notes.Number(BackNote("days", visit)) = loginDays;
}

void CloseWelcome(Visit& visit) {
  // "back/since" stays set after the period ends, so later days pass this test too and leave it to
  // TakeMissed what is still owed.
  if (visit.role.notes.Number("back/since") == 0 || IsBack(visit)) return;
  MailMissed("回归登录", BackLogins(visit).TakeMissed(visit), visit);
  MailMissed("回归充值", BackPayments(visit).TakeMissed(visit), visit);
}

void CountDayBack(Visit& visit) {
  CloseWelcome(visit);
  const int lastDay = std::exchange(visit.role.notes.Number("back/lastDay"), DayOf(visit.Now()));
  // Last seen on day 100, he is welcomed on day 108 but not on day 107. A lastDay of 0 means that
  // no day is noted yet. Such a gap always outlasts an earlier period, so CloseWelcome has dealt
  // with that one by now.
  if (lastDay != 0 && DayOf(visit.Now()) - lastDay > kDaysAway) return Welcome(1, visit);
  // Welcome has already counted the day of the return itself, so only later days come here.
  if (IsBack(visit)) ++visit.role.notes.Number(BackNote("days", visit));
}

void TellReturn(Visit& visit) {
  Notes& notes = visit.role.notes;
  Resgetuserback_Pb state;
  state.set_is_back(IsBack(visit));
  state.set_back_time(notes.Number("back/since"));
  state.set_login_num(notes.Number(BackNote("days", visit)));
  state.set_pay_gold(notes.Number(BackNote("paid", visit)));
  state.set_get_login_reward(BackLogins(visit).Claimed(visit));
  state.set_get_pay_reward(BackPayments(visit).Claimed(visit));
  for (const Row& goods : visit.realm.rows.All("DB/back_shop")) {
    Backitem& bought = *state.add_backitem();
    bought.set_s_id(goods.Int("id"));
    bought.set_num(notes.Number(BackNote("bought/" + goods.Text("id"), visit)));
  }
  visit.Answer(Msg::Resgetuserback_Pb, state);
}

void BuyAtWelcome(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto goods = visit.realm.rows.Find("DB/back_shop", asked.id());
  if (!goods || !IsBack(visit)) return visit.Refuse();
  if (++visit.role.notes.Number(BackNote("bought/" + goods->Text("id"), visit)) >
      goods->Int("sell_num"))
    return visit.Refuse(SoldOut);
  if (!visit.Pay({{ItemType::Gold, 0, goods->Int("price")}})) return;
  // One purchase brings item_num pieces for a single price.
  const Items items{{goods->Int("item_type"), goods->Int("item_id"), goods->Int("item_num")}};
  visit.Give(items);
  Resshopbuy_Pb answer;
  answer.set_is_ok(1);
  answer.set_next_price(0);
  WriteItems(items, *answer.mutable_shopuseitem());
  visit.Answer(Msg::Resbuybackprop_Pb, answer);
}

}  // namespace

void AddWelcomeBack(Handlers& handlers) {
  handlers.On(Msg::Reqgetuserback_Pb, TellReturn);
  handlers.On(Msg::Reqbuybackprop_Pb, BuyAtWelcome);
  handlers.On(Msg::Reqgetbackloginreward_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    BackLogins(visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::Reqgetbackpayreward_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    BackPayments(visit).Claim(asked.id(), visit);
  });
  handlers.OnNewDay(CountDayBack);
  handlers.OnPay([](int gold, Visit& visit) {
    // Payments outside the period are not added to any return.
    if (IsBack(visit)) visit.role.notes.Number(BackNote("paid", visit)) += gold;
  });
  handlers.OnStart([](Visit& visit) {
    // Noting the first day gives the next new day something to measure the absence from.
    visit.role.notes.Number("back/lastDay") = DayOf(visit.Now());
    if (!visit.role.IsVeteran()) return;
    Welcome(3, visit);
    // Welcome must come first, for these names contain the "back/since" that it sets. The text
    // marks the first login reward as claimed.
    visit.role.notes.Text(BackNote("logins", visit)) = "1";
    visit.role.notes.Number(BackNote("paid", visit)) = 360;
  });
}

}  // namespace game::world
