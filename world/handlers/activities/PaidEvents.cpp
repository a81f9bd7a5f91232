/*
 * Turns payments into rewards in three events, all fed by the gold noted for each day when OnPay
 * fires. The sale rewards the sum of a round and the days with a large enough payment; the
 * carnival rewards spent stamina, and more if enough was paid; the inheritance releases one share
 * of older VIP experience for each day with a payment. Claims are noted by round or in the stored
 * plan. On a new day, ClosePaidEvents and CloseInheritance take what was earned but left unclaimed
 * and send it by mail.
 */
#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Mail.h"
#include "world/rules/Payments.h"

// The events that reward buying gold: the gold sale, the carnival, the VIP inheritance.
namespace game::world {
namespace {

constexpr int kGoldSaleEvent = 29, kInheritEvent = 31, kCarnivalEvent = 32;

// --- The gold sale

/// The keys are "money" and "money:days".
Ladder SaleTiers(const Round& round, Visit& visit, Resgetdaypay_Pb* state = nullptr) {
  const TextParts value = EventValue(kGoldSaleEvent, visit);
  Ladder tiers = Ladder::OfText(value.Text(1), PaidIn(round, visit), round.Note("sale/claimed"));
  for (const TextParts& tier : TextParts::Entries(value.Text(2), 'c')) {
    // Counts the days of the round with at least the tier's money; they need not follow each
    // other, and the day of round.end is left out. For a tier of 60 on 3 days, payments of 60, 0,
    // 100 and 80 are enough.
    const auto days =
        std::ranges::count_if(std::views::iota(DayOf(round.start), DayOf(round.end)),
                              [&](int day) { return PaidOn(day, visit) >= tier.Int(0); });
    tiers.rungs.push_back(
        {tier.Text(0) + ":" + tier.Text(1), days >= tier.Int(1), ParseLetteredItems(tier.Text(2))});
    // Only TellGoldSale passes a state to fill; claiming and closing need just the tiers.
    if (state)
      Append(*state->mutable_pay_count(), engine::Format("{0}:{1}", tier.Int(0), int(days)));
  }
  return tiers;
}

void TellGoldSale(Visit& visit) {
  const Round round = RoundOf(visit);
  Resgetdaypay_Pb state;
  state.set_num(PaidIn(round, visit));
  state.set_pay_count("");
  state.set_can_get_num("");
  state.set_can_get_pay_count("");
  const Ladder tiers = SaleTiers(round, visit, &state);
  for (const Ladder::Rung& tier : tiers.rungs) {
    if (!tier.isEarned || tiers.IsClaimed(tier.key, visit)) continue;
    // The colon in the key tells a tier by days from one by sum, and each kind has its own list in
    // the reply.
    const bool isByDays = tier.key.find(':') != tier.key.npos;
    Append(isByDays ? *state.mutable_can_get_pay_count() : *state.mutable_can_get_num(), tier.key);
  }
  visit.Answer(Msg::resgetdaypay, state);
}

// --- The carnival. Each point of stamina that is spent is one of its experience.

constexpr const char* kCarnivalLevels = "DB/activity_carnival_info";

int& CarnivalExp(const Round& round, Visit& visit) {
  return visit.role.notes.Number(round.Note("carnival/exp"));
}

/// 0: nothing of the level is claimed, 1: its normal reward, 2: both.
int& CarnivalClaims(const Row& level, const Round& round, Visit& visit) {
  return visit.role.notes.Number(round.Note("carnival/claimed/" + level.Text("lv")));
}

Resgetcarnival_Pb CarnivalState(const Round& round, Visit& visit) {
  Resgetcarnival_Pb state;
  state.set_lv(0);
  state.set_exp(CarnivalExp(round, visit));
  state.set_gold(PaidIn(round, visit));
  for (const Row& level : visit.realm.rows.All(kCarnivalLevels)) {
    // The experience needed is for one level, not the total, so it is taken off step by step. With
    // 300 points and levels that need 100 and 150, he is at level 2 with 50 left. The rows must
    // stand in the order of the levels.
    if (state.exp() < level.Int("need_exp")) break;
    state.set_exp(state.exp() - level.Int("need_exp"));
    state.set_lv(level.Int("lv"));
    const int claims = CarnivalClaims(level, round, visit);
    // The last number is 0 when only the normal reward is claimed and 1 when both are, so level 2
    // reads "2:1:0" or "2:1:1".
    if (claims > 0)
      Append(*state.mutable_use_info(), engine::Format("{0}:1:{1}", state.lv(), claims - 1));
  }
  if (state.use_info().empty()) state.set_use_info("0");
  return state;
}

// A request with this id claims all levels at once, so no level may have the number 0.
constexpr int kEveryLevel = 0;

/// Marks what he has earned at a level as claimed, and returns what he had not claimed before.
Items TakeFromCarnival(int asked, const Round& round, Visit& visit) {
  const auto event = RunningActivity(visit, kCarnivalEvent);
  if (!event) return {};
  const Resgetcarnival_Pb state = CarnivalState(round, visit);
  // Paying enough in the round raises the goal to both rewards, at each level he has reached.
  const int earned = state.gold() >= TextParts(event->Text("value"), '|').Int(1) ? 2 : 1;
  Items rewards;
  for (const Row& level : visit.realm.rows.All(kCarnivalLevels)) {
    if (level.Int("lv") > state.lv() || (asked != kEveryLevel && asked != level.Int("lv")))
      continue;
    // The note itself is the counter, so the loop pays just the difference. Who took the normal
    // reward and paid later has 1 of 2 and now gets only the advanced one; a second request adds
    // nothing.
    for (int& claims = CarnivalClaims(level, round, visit); claims < earned; ++claims) {
      std::ranges::copy(level.ItemsIn(claims == 0 ? "reward" : "advance_reward"),
                        std::back_inserter(rewards));
    }
  }
  return rewards;
}

void ClaimCarnival(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Items rewards = TakeFromCarnival(asked.id(), RoundOf(visit), visit);
  if (rewards.empty()) return visit.Refuse(NotEarnedYet);
  AnswerWithItems(rewards, visit);
}

void ClosePaidEvents(Visit& visit) {
  const auto round = RoundJustEnded(visit);
  if (!round) return;
  // Both calls get the round that ended, as the notes of the current one hold other sums and
  // claims.
  MailMissed("元宝回馈", SaleTiers(*round, visit).TakeMissed(visit), visit);
  MailMissed("狂欢庆典", Summed(TakeFromCarnival(kEveryLevel, *round, visit)), visit);
}

// --- The VIP inheritance. Only the veteran has an older role; answers/958.txt tells of it.

void CountInheritedDay(Visit& visit) {
  const auto& known = visit.role.game.Read(Msg::ReqGetvipinherit);
  const bool hasPaidToday = PaidOn(DayOf(visit.Now()), visit) > 0;
  // Once comes last because asking it uses up the day's mark: it must not be spent while the plan
  // is unused or full, or before a payment. So several payments on one day count as one day.
  if (known.is_use() == 0 || known.pay_day() >= known.max_day() || !hasPaidToday ||
      !visit.role.today.Once("inherit/paid"))
    return;
  auto& plan = visit.role.game.Change(Msg::ReqGetvipinherit);
  plan.set_pay_day(plan.pay_day() + 1);
  plan.set_pay_time(engine::WallTime::At(visit.Now(), kServerZone).Text());
}

void Inherit(Visit& visit) {
  const auto event = RunningActivity(visit, kInheritEvent);
  auto& plan = visit.role.game.Change(Msg::ReqGetvipinherit);
  if (!event || plan.can_inherit() == 0 || plan.is_use() != 0) return visit.Refuse();
  plan.set_is_use(1);
  // The event's value holds the percentage that is passed on: 1000 with 50 becomes 500. This
  // overwrites the old sum, so it may happen only once, which is_use ensures.
  plan.set_vip_exp(plan.vip_exp() * TextParts(event->Text("value"), '|').Int(1) / 100);
  plan.set_end_time(visit.Now() + 2 * kWeek);
  // A payment made earlier today counts as the first day. This must follow set_is_use, since an
  // unused plan counts no days.
  CountInheritedDay(visit);
  visit.Answer(Msg::ResUsevipinherit, Granted());
}

/// Returns nothing if he has had all that his days with a payment have earned.
Items TakeInheritedDay(Visit& visit) {
  auto& plan = visit.role.game.Change(Msg::ReqGetvipinherit);
  if (plan.use_day() >= plan.pay_day()) return {};
  plan.set_use_day(plan.use_day() + 1);
  // The last day also gets the remainder, so that nothing is lost to rounding: 1000 over 7 days is
  // 142 on six days and 148 on the seventh. The same number is given as VIP experience and as
  // gold.
  const int share = plan.vip_exp() / plan.max_day() +
                    (plan.use_day() == plan.max_day() ? plan.vip_exp() % plan.max_day() : 0);
  return {{ItemType::VipExp, 0, share}, {ItemType::Gold, 0, share}};
}

// Days are compared, not seconds, so he can claim until the end of the last day.
bool HasInheritanceEnded(const Visit& visit) {
  const auto& plan = visit.role.game.Read(Msg::ReqGetvipinherit);
  return plan.is_use() != 0 && DayOf(visit.Now()) > DayOf(plan.end_time());
}

void ClaimInheritedDay(Visit& visit) {
  // Once the plan has ended, the open shares are left for CloseInheritance to mail.
  const Items share = HasInheritanceEnded(visit) ? Items() : TakeInheritedDay(visit);
  if (share.empty()) return visit.Refuse(NotEarnedYet);
  visit.Give(share);
  visit.Answer(Msg::ResGetvipinheritreward, Granted());
}

void CloseInheritance(Visit& visit) {
  if (!HasInheritanceEnded(visit)) return;
  Items missed;
  // Each call raises use_day until it meets pay_day, so the loop ends and the runs of later days
  // find nothing.
  for (Items share = TakeInheritedDay(visit); !share.empty(); share = TakeInheritedDay(visit))
    missed = Summed(missed, share);
  MailMissed("贵宾传承", missed, visit);
}

}  // namespace

void AddPaidEvents(Handlers& handlers) {
  handlers.OnPay([](int gold, Visit& visit) {
    // The payment must be noted first, because CountInheritedDay looks at today's sum.
    PaidOn(DayOf(visit.Now()), visit) += gold;
    CountInheritedDay(visit);
  });
  handlers.OnNewDay(ClosePaidEvents);
  handlers.OnNewDay(CloseInheritance);
  // A veteran begins with payments for yesterday and today and with some carnival experience. They
  // are written straight to the notes, so the OnPay handler does not run for them.
  handlers.OnStart([](Visit& visit) {
    if (!visit.role.IsVeteran()) return;
    PaidOn(DayOf(visit.Now()) - 1, visit) = 300;
    PaidOn(DayOf(visit.Now()), visit) = 60;
    CarnivalExp(RoundOf(visit), visit) = 250;
  });

  handlers.On(Msg::reqgetdaypay, TellGoldSale);
  // Tiers by sum are claimed with a number, tiers by days with a text such as "60:3"; both end up
  // as keys of the same ladder.
  handlers.On(Msg::reqdogetdaypaydayreward, [](const Reqonlyidint_Pb& asked, Visit& visit) {
    SaleTiers(RoundOf(visit), visit).Claim(asked.id(), visit);
  });
  handlers.On(Msg::reqdogetdaypaynumreward, [](const Reqonlyname_Pb& asked, Visit& visit) {
    SaleTiers(RoundOf(visit), visit).Claim(asked.name(), visit);
  });

  handlers.On(Msg::Reqgetcarnival, [](Visit& visit) {
    visit.Answer(Msg::Resgetcarnival, CarnivalState(RoundOf(visit), visit));
  });
  handlers.On(Msg::Reqdocarnival, ClaimCarnival);
  // Spending arrives as a negative gain. Subtracting it adds to the experience: a gain of -5 gives
  // 5 points, while stamina that is received gives none.
  handlers.OnGain([](const ItemData& gained, Visit& visit) {
    if (gained.type != ItemType::Action || gained.num >= 0 ||
        !RunningActivity(visit, kCarnivalEvent))
      return;
    CarnivalExp(RoundOf(visit), visit) -= gained.num;
  });

  handlers.On(Msg::ReqUsevipinherit, Inherit);
  handlers.On(Msg::ReqGetvipinheritreward, ClaimInheritedDay);
}

}  // namespace game::world
