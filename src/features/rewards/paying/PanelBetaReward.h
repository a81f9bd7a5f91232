#pragma once
#include "features/rewards/widgets/EndlessScroll.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// What paying and logging in on the test server earns: promised there, and claimed here.
class PanelBetaReward final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelBetaReward, "Game/Reward/PanelBetaReward");

 private:
  enum class Status { Pay, Claim, Claimed };

  void OnInitDone() override;
  void OnShowDone() override;
  void ShowTerms();
  void GreyMissedDays(const std::string& loginDays);
  void SetStatus(Status value);
  void Claim();

  Status status = Status::Pay;
  Items list;
  std::vector<int> itemLoginDays;  // one for each item
  std::string termsFormat;         // as the skin words it

  Part<Label> des{this, "PanelContent/Des"};
  Part<Label> percent{this, "PanelContent/percent"};
  Part<Object> btnGet{this, "PanelContent/BtnGet"};
  Part<Label> btnLabel{this, "PanelContent/BtnGet/Label"};
  Part<Object> getLabel{this, "PanelContent/GetLabel"};
  ItemStrip itemGrid{this, "PanelContent/GroupItem", {.perLine = 0}};
  EndlessScroll endLess{this, "PanelContent/ScrollView/endLess"};
};

}  // namespace game
