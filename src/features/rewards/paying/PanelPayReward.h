#pragma once
#include <map>

#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// The tiers of one of three events: gold bought in all, gold spent in all, or gold bought at once.
/// Argument 0: the event's record or its id.
class PanelPayReward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelPayReward, "Game/Activity/PanelPayReward");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeTotal(ActivityId of, const Resagcountgold_Pb& reply);
  void TakeSinglePays(const Resagonepay_Pb& reply);
  Hint Dot() const override;
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;

  ActivityId mode{};
  ActivityView activity{mode};
  int curValue = 0;
  std::vector<int> doneValues;            // the claimed thresholds of a total
  std::map<int, int> oneCan, oneReceive;  // by threshold: the claims that are open, and made

  Part<Label> title{this, "Banner/Title"};
  Part<Object> total{this, "Banner/Total"};
  Part<Label> totalValueStr{this, "Banner/Total/totalValueStr"};
  Part<Label> totalValue{this, "Banner/Total/totalValue"};
};

}  // namespace game
