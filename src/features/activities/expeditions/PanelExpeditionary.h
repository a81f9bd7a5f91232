#pragma once
#include <climits>

#include "battle/model/kinds/PlayerData.h"
#include "features/campaign/model/StageInfo.h"
#include "features/shared/StageFoes.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Shows so many stars in a sprite that repeats one.
void ShowStarStrip(Sprite& strip, int stars, int widthOfOne = 24);
std::string DifficultyOf(const StageInfo& stage);

/// A stage of an expedition, to fight or to sweep. Arguments: its row, its stars, the attempts
/// left, and the `Play` of the screen behind, which follows the battle.
class PanelExpeditionary final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelExpeditionary,
                                   .skin = "Game/Expeditionary/PanelExpeditionary",
                                   .maskStyle = BlackAlpha};
  using Play = std::function<void(PlayerData)>;
  /// The attempts of a chapter that only stamina limits.
  static constexpr int kUncounted = INT_MAX;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowAttempts();
  void Fight();
  void Sweep(int times);

  const StageInfo* mStageInfo = nullptr;
  int mStarNums = 0, raidsTimes = 0;

  Part<Label> title{this, "TitleLabel"}, description{this, "Describe/descText"};
  Part<Label> difficulty{this, "Stage/Label"}, cost{this, "Expend/NumLabel"};
  Part<Sprite> stars{this, "Stage/Star"};
  StageFoes enemies{this};
  ItemStrip rewards{this, "Rewards", {.scale = 0.8f, .perLine = 0, .showNum = false}};
  Part<Object> raids{this, "Raids"}, btnRaidsMore{this, "Raids/BtnRaidsMore"};
  Part<Label> tickets{this, "Raids/RaidsNums"}, moreLabel{this, "Raids/BtnRaidsMore/Label"};
  GuideButton guideFight{this, BtnId::PanelActivity_Expeditionary, "BtnFight"};
};

}  // namespace game
