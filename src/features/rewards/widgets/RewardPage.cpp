#include "features/rewards/widgets/RewardPage.h"

#include "features/shared/events/UnclaimedMail.h"
#include "player/LogicUser.h"

namespace game {
namespace {

constexpr TextId kOfferHasEnded{2232};

const Color kMissedRed(1, 69 / 255.0f, 69 / 255.0f, 1);
const Color kWaitingBrown(0x7a / 255.0f, 0x54 / 255.0f, 0x30 / 255.0f, 1);

}  // namespace

void RewardPage::CountDownTo(UnixSeconds end, std::function<void()> ended) {
  closing = end;
  timeLeft.Until(end, {.draw = [this](int seconds) { time->SetText(ClockText(seconds)); },
                       .end =
                           [this, ended = std::move(ended)] {
                             time->SetText(Text(kOfferHasEnded));
                             if (ended) ended();
                           }});
}

void RewardPage::CountDownTo(const ActivityView& event) {
  if (event.End() >= 0) CountDownTo(event.End(), [event] { event.MarkEnded(); });
}

void RewardPage::AskEachDay(std::function<void()> ask) {
  On(GetLogic<LogicUser>().onNewDay, [this, ask = std::move(ask)] {
    if (hasClaim && closing) TellOfUnclaimed(*closing);
    ask();
  });
}

void ClaimsPage::ShowTiers() {
  SetRewardDot(Dot(), false);
  const std::vector<ClaimTier> tiers = Tiers();
  hasClaim = std::ranges::count(tiers, ClaimState::Claimable, &ClaimTier::state) > 0;
  if (std::exchange(hasRows, true) && !hasClaim) return rows.Refresh(tiers);
  rows.Show(
      tiers, [this](TierRow& row, const ClaimTier& tier) { Fill(row, tier); },
      FirstClaimable(tiers, &ClaimTier::state));
}

void ClaimsPage::Fill(TierRow& row, const ClaimTier& tier) {
  row.Show(tier.title, tier.reward, tier.state, [this, tier] { Claim(tier); });
  const bool waits = tier.state == ClaimState::Locked && tier.waiting;
  if (waits) row.paleButton->SetActive(false);
  row.labelStatus->SetText(waits ? *tier.waiting : "");
  row.labelStatus->SetColor(tier.isMissed ? kMissedRed : kWaitingBrown);
  row.labelTimes->SetText(tier.note);
  if (tier.state == ClaimState::Claimable) SetRewardDot(Dot(), true);
}

}  // namespace game
