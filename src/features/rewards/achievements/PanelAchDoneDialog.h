#pragma once
#include "features/rewards/model/AchievementModel.h"
#include "ui/Toolkit.h"

namespace game {

/// A banner that slides over any screen for each achievement that has just been completed. It takes
/// no input. Argument 0: the achievements, which replace those that are still to be shown.
class PanelAchDoneDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAchDoneDialog,
                                   .skin = "Game/Achievement/PanelAchDoneDialog",
                                   .layerType = LayerType::Alert,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnSetArgs(const Args& args) override;
  void ShowNext();
  void Slide(float from, float to, std::function<void()> then);

  std::vector<AchievementInfo> achievementInfo;
  size_t sortLable = 0;  // the next one to show
  Call dwell;

  Part<Object> banner{this, "AchievementBanner"};
  Part<Label> mName{this, "AchievementBanner/achName"};
  Part<Label> mDesc{this, "AchievementBanner/achDesc"};
  Part<Label> achValue{this, "AchievementBanner/achValue"};
  Part<Sprite> mIcon{this, "AchievementBanner/achIcon"};
};

}  // namespace game
