#pragma once
#include "features/campaign/CampaignDialog.h"

namespace game {

/// Buys back the day's attempts of a biography's stage. Argument: the stage's id.
class PanelBiographiesReset final : public PanelBase {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelBiographiesReset, "Game/Biography/PanelBiographiesReset");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ResetStage();

  int s_id = 0;
  Part<Label> costNum{this, "CostNum"}, buyTimes{this, "BuyTimes"};
};

}  // namespace game
