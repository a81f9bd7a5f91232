#pragma once
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A plan that is bought once for gold, and pays gold back at each of a list of levels.
class PanelGrowPlan final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelGrowPlan, "Game/Reward/PanelGrowPlan");

 private:
  struct LevelCell : Row {
    Part<Label> labelTitle{this, "labelTitle"};
    Part<Label> gold{this, "icon/num"};
    ClaimButton button{this};
  };

  void OnInitDone() override;
  void OnShowDone() override;
  void ShowPlan();
  ClaimState StateOf(const LvreturnGoldInfo& row) const;
  void Fill(LevelCell& cell, const LvreturnGoldInfo& row);
  void AskToBuy();
  void Buy();
  void Claim(const LvreturnGoldInfo& row);

  const int needVip = DBConfig::GetInt("lv_return_gold_need_vip");
  const int needGold = DBConfig::GetInt("lv_return_gold_need_gold");
  const int curLv = GetModel<UserModel>().lv;
  bool isBuy = false, isAllDone = false;
  std::vector<int> mGetList;  // the claimed levels

  Part<Object> btnGetVip{this, "Banner/BtnVIP"};
  Part<Label> buyLabel{this, "Banner/BtnVIP/Label"};
  Part<Label> paylabel{this, "Banner/paylabel"};
  Part<Label> allRewardLabel{this, "Banner/AllRewardlabel"};
  List<LevelCell> levels{this, "List/Items", {.perLine = 5}};
};

}  // namespace game
