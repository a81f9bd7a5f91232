/*
 * Shows two lists of rewards, one by the amount paid and one by the days on which an amount was
 * paid. The tiers are read once from the event's value; a state from the server then only updates
 * how far they are reached and whether they can be claimed, and the lists are drawn again. A claim
 * that succeeds changes its tier locally and redraws, without asking for a new state.
 */
#include "features/activities/events/SceneSalePayGold.h"

#include "app/text/ListTexts.h"
#include "app/text/PackedItems.h"
#include "app/text/UnitTexts.h"
#include "features/activities/LogicActivity.h"
#include "features/shared/events/UnclaimedMail.h"
#include "login/model/PayTab.h"
#include "net/Requests.h"
#include "net/messages/Shops.pb.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<2> kDaysPaid{4374};
constexpr TextId kGoldSaleTitle{4375};
constexpr TextId kPaidSoFar{4376};
constexpr TextId<1> kPayEachDay{9203};

constexpr int kAmountTiersField = 1, kDayTiersField = 2;  // of the event's value

}  // namespace

void SceneSalePayGold::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kGoldSaleTitle));
  OnButton("BtnMain", [] { SwitchTo(SceneType::ScenePay, PayTab::Recharge); });
  time->SetText(activity.Period(Text(kRoundDate)));
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] {
    const auto hasClaim = [](const std::vector<Tier>& tiers) {
      return std::ranges::count(tiers, true, &Tier::isOk) > 0;
    };
    // Must come before the activity is replaced, as the notice takes the old event's end.
    if (hasClaim(list1) || hasClaim(list2)) TellOfUnclaimed(activity.End());
    activity = ActivityView(ActivityId::SalePayGold);
    time->SetText(activity.Period(Text(kRoundDate)));
    OnSetArgs({});
  });
  for (const TextParts& tier :
       TextParts::Entries(activity.Value().Text(kAmountTiersField), 'c', ':', 1)) {
    // needDay is 0 here, which makes Tier::State compare with the amount.
    list1.push_back({tier.Int(0), 0, ParseLetteredItems(tier.Text(1))});
  }
  for (const TextParts& tier :
       TextParts::Entries(activity.Value().Text(kDayTiersField), 'c', ':', 2)) {
    list2.push_back({tier.Int(0), tier.Int(1), ParseLetteredItems(tier.Text(2))});
  }
  server.On(Msg::resgetdaypay, [this](const auto& state) { TakeState(state); });
}

void SceneSalePayGold::TakeState(const Resgetdaypay_Pb& state) {
  nowMoney->SetText(Text(kPaidSoFar) + std::to_string(state.num()));
  const std::vector<int> claimableAmounts = ParseInts(state.can_get_num());
  for (Tier& tier : list1) {
    tier.reached = state.num();
    tier.isOk = std::ranges::count(claimableAmounts, tier.money) > 0;
  }
  const auto paidDays = TextParts::Entries(state.pay_count()),
             claimableDays = TextParts::Entries(state.can_get_pay_count());
  for (Tier& tier : list2) {
    // Matches by amount and takes the days paid: an entry of 100 with 2 days gives reached 2 for
    // the tiers of 100, and no entry gives 0.
    const auto paid = std::ranges::find(paidDays, tier.money,
                                        [](const TextParts& entry) { return entry.Int(0); });
    tier.reached = paid == paidDays.end() ? 0 : paid->Int(1);
    tier.isOk = std::ranges::any_of(claimableDays, [&](const TextParts& entry) {
      return entry.Int(0) == tier.money && entry.Int(1) == tier.needDay;
    });
  }
  ShowTiers();
}

// The callbacks keep references into list1 and list2, so neither vector may grow or be rebuilt
// while a row or an answer can still use them.
void SceneSalePayGold::ShowTiers() {
  amounts.Show(list1.size(), [this](ClaimRow& row, int index) {
    Tier& tier = list1[size_t(index)];
    row.Show(Text(kPaidInAll, tier.money), tier.itemlist, tier.State(), [this, &tier] {
      server.Ask(Msg::reqdogetdaypaydayreward, OnlyId(tier.money),
                 [this, &tier](const Rescommon_Pb& reply) { TakeClaim(reply, tier); });
    });
  });
  days.Show(list2.size(), [this](DayRow& row, int index) {
    Tier& tier = list2[size_t(index)];
    // Caps the count at the goal: 5 days paid for a goal of 3 reads as 3 of 3.
    row.days->SetText(Text(kDaysPaid, std::min(tier.reached, tier.needDay), tier.needDay));
    row.Show(Text(kPayEachDay, tier.money), tier.itemlist, tier.State(), [this, &tier] {
      server.Ask(Msg::reqdogetdaypaynumreward,
                 OnlyName(Format("{0}:{1}", tier.money, tier.needDay)),
                 [this, &tier](const Rescommon_Pb& reply) { TakeClaim(reply, tier); });
    });
  });
}

void SceneSalePayGold::TakeClaim(const Rescommon_Pb& reply, Tier& tier) {
  // An answer that lacks is_ok counts as success; only an explicit 0 refuses.
  if (reply.has_is_ok() && reply.is_ok() == 0) return;
  // A reached tier with isOk false counts as claimed, so clearing the flag is enough for the
  // redraw below.
  tier.isOk = false;
  ShowRewards(tier.itemlist);
  ShowTiers();
}

}  // namespace game
