#include "features/rewards/paying/PanelPayReward.h"

#include "app/text/ButtonTexts.h"
#include "features/rewards/model/EventValues.h"
#include "net/messages/Shops.pb.h"

namespace game {
namespace {

constexpr TextId kTierSpent{2133};
constexpr TextId kPaidInAll{2158};
constexpr TextId kSpentInAll{2159};
constexpr TextId<2> kClaimsLeft{2229};
constexpr TextId<2> kTierOfGold{33001};

void ReadClaimCounts(std::string_view text, std::map<int, int>& counts) {
  for (const TextParts& entry : TextParts::Entries(text, '|', ':', 2)) {
    if (entry.Int(1) >= 1) counts[entry.Int(0)] = entry.Int(1);
  }
}

int ClaimCount(const std::map<int, int>& counts, int threshold) {
  return counts.contains(threshold) ? counts.at(threshold) : 0;
}

}  // namespace

void PanelPayReward::OnInitDone() {
  OnButton("BtnPay", [] { OpenCashier(); });
  server.On(Msg::Resagcountgold_Pb,
            [this](auto& reply) { TakeTotal(ActivityId::TotalPayReward, reply); });
  server.On(Msg::Resgetcountusegold_Pb,
            [this](auto& reply) { TakeTotal(ActivityId::TotalSpendReward, reply); });
  server.On(Msg::Resgetonepay_Pb, [this](auto& reply) { TakeSinglePays(reply); });
  AskEachDay([this] { OnSetArgs(args()); });
}

void PanelPayReward::OnSetArgs(const Args& args) {
  mode = ActivityId(args.Holds<Activity>(0) ? args.Get<Activity>(0)->a_id() : args.Int(0));
  activity = ActivityView(args, mode);
  title->SetText(activity.Name());
  content->SetText(activity.Content());
  total->SetActive(false);
  oneCan.clear();
  oneReceive.clear();
  CountDownTo(activity);

  if (mode == ActivityId::TotalPayReward) server.Send(Msg::Reqagcountgold_Pb);
  if (mode == ActivityId::TotalSpendReward) server.Send(Msg::Reqgetcountusegold_Pb);
  if (mode == ActivityId::OncePayReward) server.Send(Msg::Reqgetonepay_Pb);
}

void PanelPayReward::TakeTotal(ActivityId of, const Resagcountgold_Pb& reply) {
  if (of != mode) return;  // the page that asked has been closed
  doneValues = ListedNumbers(reply.use_num());
  curValue = ToInt(reply.cur_num());
  total->SetActive(true);
  totalValueStr->SetText(Text(mode == ActivityId::TotalSpendReward ? kSpentInAll : kPaidInAll));
  totalValue->SetText(reply.cur_num());
  ShowTiers();
}

void PanelPayReward::TakeSinglePays(const Resagonepay_Pb& reply) {
  if (mode != ActivityId::OncePayReward) return;
  ReadClaimCounts(reply.can_info(), oneCan);
  ReadClaimCounts(reply.receive_info(), oneReceive);
  ShowTiers();
}

Hint PanelPayReward::Dot() const {
  if (mode == ActivityId::OncePayReward) return hintOncePay;
  return mode == ActivityId::TotalSpendReward ? hintTotalSpend : hintTotalPay;
}

std::vector<ClaimTier> PanelPayReward::Tiers() const {
  const std::string deed = Text(mode == ActivityId::TotalSpendReward ? kTierSpent : kPay);
  std::vector<ClaimTier> tiers;
  for (const EventTier& tier : EventTier::AllOf(activity.Value())) {
    ClaimTier row{tier.key, Text(kTierOfGold, deed, tier.key), tier.reward};
    if (mode == ActivityId::OncePayReward) {
      row.state = ClaimStateOf(ClaimCount(oneCan, tier.key) >= 1, false);
      row.note = Text(kClaimsLeft, tier.limit - ClaimCount(oneReceive, tier.key), tier.limit);
    } else {
      row.state = ClaimStateOf(curValue >= tier.key, Lists(doneValues, tier.key));
    }
    tiers.push_back(std::move(row));
  }
  return tiers;
}

/// The server knows a tier by its threshold, so of two equal ones the first is paid.
void PanelPayReward::Claim(const ClaimTier& tier) {
  const std::vector<ClaimTier> tiers = Tiers();
  const auto paid = std::ranges::find(tiers, tier.key, &ClaimTier::key);
  if (paid == tiers.end()) return;

  auto request = Msg::Reqdogetcountpay_Pb;
  if (mode == ActivityId::TotalSpendReward) request = Msg::Reqdogetcountusegold_Pb;
  if (mode == ActivityId::OncePayReward) request = Msg::Reqdogetonepay_Pb;
  server.Ask(request, OnlyId(tier.key), [this, paid = *paid](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    if (mode == ActivityId::OncePayReward) {
      --oneCan[paid.key];
      ++oneReceive[paid.key];
    } else {
      doneValues.push_back(paid.key);
    }
    CreditAndShow(paid.reward, {ItemType::GeneralSoul});
    ShowTiers();
  });
}

}  // namespace game
