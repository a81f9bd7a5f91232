// What buying and spending gold earn: tiers, the rebate, the first charge, the privilege cards, the
// growth plan, and what the veteran has brought from the test server.
#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Mail.h"
#include "world/rules/Payments.h"

namespace game::world {
namespace {

// --- Tiers

Ladder TotalPayLadder(const Round& round, const Visit& visit) {
  return Ladder::OfText(EventValue(kTotalPayEvent, visit).Text(1), PaidIn(round, visit),
                        round.Note("rewards/totalPay"));
}

Ladder TotalSpendLadder(const Round& round, const Visit& visit) {
  return Ladder::OfText(EventValue(kTotalSpendEvent, visit).Text(1), SpentIn(round, visit),
                        round.Note("rewards/totalSpend"));
}

Resagcountgold_Pb TotalOf(const Ladder& ladder, int gold, const Visit& visit) {
  Resagcountgold_Pb total;
  total.set_use_num(ladder.Claimed(visit));
  total.set_cur_num(std::to_string(gold));
  return total;
}

/// A tier of the single payments: each payment of at least its gold opens one claim.
struct SinglePayTier {
  int gold, limit;
  Items reward;
  int &opened, &made;
};

std::vector<SinglePayTier> SinglePayTiers(const Round& round, Visit& visit) {
  Notes& notes = visit.role.notes;
  std::vector<SinglePayTier> tiers;
  for (const TextParts& tier :
       TextParts::Entries(EventValue(kSinglePayEvent, visit).Text(1), 'c')) {
    tiers.push_back({tier.Int(0), tier.Int(2), ParseLetteredItems(tier.Text(1)),
                     notes.Number(round.Note("rewards/single/opened/" + tier.Text(0))),
                     notes.Number(round.Note("rewards/single/made/" + tier.Text(0)))});
  }
  return tiers;
}

void TellSinglePays(Visit& visit) {
  Resagonepay_Pb state;
  state.set_can_info("");
  state.set_receive_info("");
  for (const SinglePayTier& tier : SinglePayTiers(RoundOf(visit), visit)) {
    Append(*state.mutable_can_info(),
           engine::Format("{0}:{1}", tier.gold, tier.opened - tier.made));
    Append(*state.mutable_receive_info(), engine::Format("{0}:{1}", tier.gold, tier.made));
  }
  visit.Answer(Msg::Resgetonepay_Pb, state);
}

void ClaimSinglePay(const Reqonlyidint_Pb& asked, Visit& visit) {
  for (const SinglePayTier& tier : SinglePayTiers(RoundOf(visit), visit)) {
    if (tier.gold != asked.id() || tier.made >= tier.opened) continue;
    ++tier.made;
    visit.Give(tier.reward);
    return AnswerGranted(visit);
  }
  visit.Refuse(NotEarnedYet);
}

void ClosePayEvents(Visit& visit) {
  const auto round = RoundJustEnded(visit);
  if (!round) return;
  MailMissed("累计充值", TotalPayLadder(*round, visit).TakeMissed(visit), visit);
  MailMissed("累计消费", TotalSpendLadder(*round, visit).TakeMissed(visit), visit);
  Items missed;
  for (const SinglePayTier& tier : SinglePayTiers(*round, visit)) {
    const int left = tier.opened - std::exchange(tier.made, tier.opened);
    if (left > 0) missed = Summed(missed, Times(tier.reward, left));
  }
  MailMissed("单笔充值", missed, visit);
}

// --- The rebate. Spending gold earns chances; a payment uses one, and a share of it comes back.

void UseRebateChance(int paid, Visit& visit) {
  const TextParts terms = EventValue(kRebateEvent, visit);
  int& uses = RoundNumber("rebate/uses", visit);
  if (uses >= terms.Int(4) || SpentIn(RoundOf(visit), visit) / terms.Int(1) <= uses) return;
  const float rate = std::min(terms.Float(2) * float(++uses), terms.Float(3));
  visit.role.notes.Number("rewards/rebate/gold") += int(std::lround(rate * float(paid)));
}

void TellRebate(Visit& visit) {
  Resgetsalepay_Pb state;
  state.set_num(SpentIn(RoundOf(visit), visit));
  state.set_pay_num(RoundNumber("rebate/uses", visit));
  state.set_can_get_gold(visit.role.notes.Number("rewards/rebate/gold"));
  visit.Answer(Msg::resgetsalepay, state);
}

void CollectRebate(Visit& visit) {
  const int gold = std::exchange(visit.role.notes.Number("rewards/rebate/gold"), 0);
  if (gold == 0) return visit.Refuse(NotEarnedYet);
  visit.Give({ItemType::Gold, 0, gold});
  AnswerGranted(visit);
}

// --- The first charge

enum FirstCharge { NotCharged, Charged, FirstChargeClaimed };

void TellFirstCharge(Visit& visit) {
  constexpr int kNamedLords = 5;
  Resgetfirstbuygold_Pb state;
  state.set_status(visit.Main().first_status());
  for (const Lord* lord : visit.realm.cast.Near(visit.Level(), kNamedLords)) {
    if (lord->vipLevel > 0) state.add_use_name(lord->name);
  }
  visit.Answer(Msg::Resgetfirstbuygold_Pb, state);
}

void ClaimFirstCharge(Visit& visit) {
  const int status = visit.Main().first_status();
  if (status != Charged) return visit.Refuse(status == NotCharged ? NotEarnedYet : HadAlready);
  visit.ChangeMain().set_first_status(FirstChargeClaimed);
  visit.Give(ParseItems(visit.realm.rows.SettingText("first_buy_gold_reward")));
  AnswerGranted(visit);
}

void CountPayment(int gold, Visit& visit) {
  if (visit.Main().first_status() == NotCharged) visit.ChangeMain().set_first_status(Charged);
  for (const SinglePayTier& tier : SinglePayTiers(RoundOf(visit), visit)) {
    if (gold >= tier.gold && tier.opened < tier.limit) ++tier.opened;
  }
  UseRebateChance(gold, visit);
}

// --- The privilege cards

bool IsPrivilegeDue(int card, const Visit& visit) {
  const auto& cards = visit.role.game.Read(Msg::Requserprivilege_Pb);
  const auto isDue = [&](bool runs, int lastClaim) {
    return runs && DayOnHisDevice(lastClaim, visit) < DayOnHisDevice(visit.Now(), visit);
  };
  if (card == 7) return isDue(cards.p_7_time() > visit.Now(), cards.p_7_get_time());
  if (card == 30) return isDue(cards.p_30_time() > visit.Now(), cards.p_30_get_time());
  return card == 999 && isDue(cards.p_999_time() != 0, cards.p_999_get_time());
}

/// Returns a day's reward of a card, and notes when it was claimed.
Items TakePrivilegeDay(int card, int moment, Visit& visit) {
  auto& cards = visit.role.game.Change(Msg::Requserprivilege_Pb);
  if (card == 7) cards.set_p_7_get_time(moment);
  if (card == 30) cards.set_p_30_get_time(moment);
  if (card == 999) cards.set_p_999_get_time(moment);
  const auto reward = visit.realm.rows.SettingText(engine::Format("privilege_{0}_reward", card));
  return WithCityBonus(ParseItems(reward), visit);
}

/// He has paid for each day of a card, so those that have passed unclaimed come by mail. They are
/// days of his device, which may turn at another hour than the servers'.
void MailPrivilegeDays(Visit& visit) {
  const Resuserprivilege_Pb cards = visit.role.game.Read(Msg::Requserprivilege_Pb);
  const int today = DayOnHisDevice(visit.Now(), visit);
  Items missed;
  const auto take = [&](int card, int end, int lastClaim) {
    const int first = std::max(today - visit.daysPassed - 1, DayOnHisDevice(lastClaim, visit) + 1);
    const int days = std::min(today, DayOnHisDevice(end, visit)) - first;
    if (days < 1) return;
    missed = Summed(missed, Times(TakePrivilegeDay(card, visit.Now() - kDay, visit), days));
  };
  take(7, cards.p_7_time(), cards.p_7_get_time());
  take(30, cards.p_30_time(), cards.p_30_get_time());
  // The lasting card pays for as many nights as all else does.
  const int paidSince = visit.Now() - (kMostNights + 1) * kDay;
  take(999, cards.p_999_time() != 0 ? visit.Now() : 0, std::max(cards.p_999_get_time(), paidSince));
  MailMissed("特权卡", missed, visit);
}

void ClaimPrivilegeDay(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (!IsPrivilegeDue(asked.id(), visit)) return visit.Refuse(NotEarnedYet);
  MailPrivilegeDays(visit);
  visit.Give(TakePrivilegeDay(asked.id(), visit.Now(), visit));
  AnswerGranted(visit);
}

// --- The growth plan

constexpr const char* kPlanIsBought = "rewards/plan/bought";

Ladder GrowthLadder(Visit& visit) {
  Ladder ladder{"rewards/plan/claimed", {}};
  const bool isBought = visit.role.notes.Number(kPlanIsBought) != 0;
  for (const Row& row : visit.realm.rows.All("DB/lv_return_gold")) {
    ladder.rungs.push_back({row.Text("lv"),
                            isBought && visit.Level() >= row.Int("lv"),
                            {{ItemType::Gold, 0, row.Int("reward")}}});
  }
  return ladder;
}

void TellGrowthPlan(Visit& visit) {
  const Ladder ladder = GrowthLadder(visit);
  Reslvreturngold_Pb state;
  state.set_buy(visit.role.notes.Number(kPlanIsBought));
  state.set_status(ladder.IsAllClaimed(visit));
  state.set_use_info(ladder.Claimed(visit));
  visit.Answer(Msg::Reslvreturngold_Pb, state);
}

void BuyGrowthPlan(Visit& visit) {
  Rows& rows = visit.realm.rows;
  if (visit.Main().vip_lv() < rows.Setting("lv_return_gold_need_vip"))
    return visit.Refuse(TooLowVip);
  if (!visit.role.notes.Once(kPlanIsBought)) return visit.Refuse(HadAlready);
  if (visit.Pay({{ItemType::Gold, 0, rows.Setting("lv_return_gold_need_gold")}}))
    AnswerGranted(visit);
}

// --- The test server. Only the veteran has played there.

constexpr int kTestServerGold = 980;
constexpr const char* kTestServerDays = "1|2";

bool HasTestServerReward(Visit& visit) {
  return visit.role.IsVeteran() && visit.role.notes.Number("rewards/testServer") == 0;
}

void TellTestServer(Visit& visit) {
  Resgettsinfo_Pb past;
  past.set_is_ts(visit.Main().is_ts());
  past.set_pay_gold(visit.role.IsVeteran() ? kTestServerGold : 0);
  past.set_login_info(visit.role.IsVeteran() ? kTestServerDays : "0");
  past.set_sname("");
  visit.Answer(Msg::Resgettsinfo_Pb, past);
}

void ClaimTestServer(Visit& visit) {
  if (!visit.role.IsVeteran()) return visit.Refuse(NotEarnedYet);
  if (!visit.role.notes.Once("rewards/testServer")) return visit.Refuse(HadAlready);

  Rows& rows = visit.realm.rows;
  const float share = engine::ToFloat(rows.SettingText("tsa_pay_return_num"));
  Items items{{ItemType::Gold, 0, int(std::lround(share * kTestServerGold))}};
  for (const TextParts& day : TextParts::Entries(rows.SettingText("tsa_login_reward"))) {
    if (std::ranges::count(ParseInts(kTestServerDays), day.Int(0)) == 0) continue;
    items = Summed(items, Items{{day.Int(1), day.Int(2), day.Int(3)}});
  }
  AnswerWithItems(items, visit);
}

}  // namespace

int SpentIn(const Round& round, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(round.Note("rewards/spent"));
}

void LightPayDots(Resgetactivityhints_Pb& dots, Visit& visit) {
  dots.set_count_pay(TotalPayLadder(RoundOf(visit), visit).HasClaim(visit));
  dots.set_count_use(TotalSpendLadder(RoundOf(visit), visit).HasClaim(visit));
  dots.set_one_pay(std::ranges::any_of(SinglePayTiers(RoundOf(visit), visit),
                                       [](const auto& tier) { return tier.made < tier.opened; }));
  dots.set_sale_pay(RunningActivity(visit, kRebateEvent) &&
                    visit.role.notes.Number("rewards/rebate/gold") > 0);
  dots.set_privilege(IsPrivilegeDue(7, visit) || IsPrivilegeDue(30, visit) ||
                     IsPrivilegeDue(999, visit));
  dots.set_lv_return(GrowthLadder(visit).HasClaim(visit));
  dots.set_ts(HasTestServerReward(visit));
}

void AddPayRewards(Handlers& handlers) {
  handlers.OnPay(CountPayment);
  handlers.OnNewDay(ClosePayEvents);
  handlers.OnNewDay(MailPrivilegeDays);
  handlers.OnGain([](const ItemData& gained, Visit& visit) {
    if (gained.type == ItemType::Gold && gained.num < 0) RoundNumber("spent", visit) -= gained.num;
  });
  handlers.OnStart([](Visit& visit) {
    if (visit.role.IsVeteran()) visit.ChangeMain().set_first_status(Charged);
  });

  handlers.On(Msg::Reqagcountgold_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resagcountgold_Pb, TotalOf(TotalPayLadder(RoundOf(visit), visit),
                                                 PaidIn(RoundOf(visit), visit), visit));
  });
  handlers.On(Msg::Reqdogetcountpay_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    TotalPayLadder(RoundOf(visit), visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::Reqgetcountusegold_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resgetcountusegold_Pb, TotalOf(TotalSpendLadder(RoundOf(visit), visit),
                                                     SpentIn(RoundOf(visit), visit), visit));
  });
  handlers.On(Msg::Reqdogetcountusegold_Pb, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    TotalSpendLadder(RoundOf(visit), visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::Reqgetonepay_Pb, TellSinglePays);
  handlers.On(Msg::Reqdogetonepay_Pb, ClaimSinglePay);
  handlers.On(Msg::reqgetsalepay, TellRebate);
  handlers.On(Msg::reqdogetsalepaygold, CollectRebate);
  handlers.On(Msg::Reqgetfirstbuygold_Pb, TellFirstCharge);
  handlers.On(Msg::Requsefirstbuygold, ClaimFirstCharge);
  handlers.On(Msg::Reqgetprivilegereward_Pb, ClaimPrivilegeDay);
  handlers.On(Msg::Reqlvreturngold_Pb, TellGrowthPlan);
  handlers.On(Msg::Reqopenlvreturngold, BuyGrowthPlan);
  handlers.On(Msg::Reqonlydayreturngold_Pb, [](const Reqonlyday_Pb& asked, Visit& visit) {
    GrowthLadder(visit).Claim(asked.day(), visit);
  });
  handlers.On(Msg::Reqgettsinfo_Pb, TellTestServer);
  handlers.On(Msg::Requsetsreward_Pb, ClaimTestServer);
}

}  // namespace game::world
