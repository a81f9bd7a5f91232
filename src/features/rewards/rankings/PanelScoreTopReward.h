#pragma once
#include "features/rewards/rankings/OpeningRanking.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A ranking of the opening week: its first three, and the rewards for reaching a value.
/// Argument 0: the `OpeningRanking::Kind`.
class PanelScoreTopReward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelScoreTopReward, "Game/Activity/PanelScoreTopReward");

 private:
  static constexpr int MAX_RANK = 3;

  struct ItemRankScoreTopReward : Row {
    RankedFace face{this, "Face"};
    Part<Label> name{this, "name"};
    Part<Label> value{this, "combat"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  bool Shows(OpeningRanking::Kind kind) const { return ranking && ranking->kind == kind; }
  void TakePlayers(OpeningRanking::Kind kind, const Resascorpsscore_Pb& reply);
  void TakeGuilds(const Resasunionscore_Pb& reply);
  void ShowTop(const auto& entries, auto showFace);
  void TakeProgress(const std::string& claimed, int value);
  Hint Dot() const override { return ranking->dot; }
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;
  void TellChannel(int threshold) const;

  const OpeningRanking* ranking = nullptr;
  std::vector<int> getRewards;  // the claimed thresholds
  int curValue = 0;

  Part<Sprite> banner{this, "Banner"};
  Part<Label> title{this, "Banner/Title"};
  Part<Label> rankContent{this, "Banner/RankContent"};
  Part<Label> standing{this, "Banner/Standing"};
  Copies<ItemRankScoreTopReward> RankRewards{this, "Banner/Spots"};
};

}  // namespace game
