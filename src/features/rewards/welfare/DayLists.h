#pragma once
// The free pages that are plain lists of claims.
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A reward for each day on which the player logs in during the event.
class PanelLoginReward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelLoginReward, "Game/Reward/PanelLoginReward");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  Hint Dot() const override { return hintLogin; }
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;

  ActivityView activity{ActivityId::Login};
  std::vector<int> useDays, rewardDays;  // claimed, and claimable
};

/// A reward for each of the player's first login days on a new server.
class PanelNewOpenReward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelNewOpenReward, "Game/Reward/PanelNewOpenReward");

 private:
  void OnInitDone() override;
  Hint Dot() const override { return hintOpen; }
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;

  int login_num = 0;
  std::vector<int> open_use_info;  // the claimed days
};

/// Rewards for the levels that are reached soon after the registration.
class PanelUpgradeAward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelUpgradeAward, "Game/Reward/PanelUpgradeAward");

 private:
  void OnInitDone() override;
  Hint Dot() const override { return hintUpgradeAward; }
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;

  std::vector<int> go_lv_over, go_lv_use;  // reached in time, and claimed
};

/// Rewards for the group skills that are gained in the zone's first days.
class PanelGroupSkillsReward final : public ClaimsPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelGroupSkillsReward, "Game/Activity/PanelGroupSkillsReward");

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  Hint Dot() const override { return hintGroupSkill; }
  std::vector<ClaimTier> Tiers() const override;
  void Claim(const ClaimTier& tier) override;

  int skills_num = 0;
  std::vector<int> receive_num;  // the claimed thresholds
  GuideButton guideGo{this, BtnId::PanelSkillsReward_BtnGo, "Banner/BtnGo"};
};

}  // namespace game
