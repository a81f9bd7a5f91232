#pragma once
// The free pages with one claim.
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A meal that is served in fixed hours of each day.
class PanelDayAction final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelDayAction, "Game/Reward/PanelDayAction");

 private:
  void OnInitDone() override;
  void ShowWindow();
  void Claim();

  Part<Object> btnStart{this, "PanelContent/BtnStart"};
};

/// A reward for rating the game in the store.
class PanelAppraise final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelAppraise, "Game/Reward/PanelAppraise");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Paused(bool isInBackground) override;
  void ShowClaimed(bool isClaimed);

  Items itemLists;
  std::string androidurl;
  bool isAppraise = false;  // he has gone to the store and is not back yet
  double preTime = 0;       // when the game went to the background

  Part<Object> btnReward{this, "PanelContent/BtnGet"};
  Part<Object> rewardGone{this, "PanelContent/take"};
  ItemStrip rewards{this, "PanelContent/Rewards", {.perLine = 0, .pivot = Pivot::Center}};
};

}  // namespace game
