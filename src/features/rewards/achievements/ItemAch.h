#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/rewards/model/AchievementModel.h"
#include "features/shared/events/ClaimButton.h"

namespace game {

/// Shows an achievement's picture, or hides the sprite if `pic` is empty.
void SetAchievementIcon(Sprite& icon, const std::string& pic);

/// One achievement in the list. It hangs from its upper edge, and unfolds to its details.
class ItemAch final : public Row {
 public:
  static constexpr int kFoldedHeight = 118;
  static constexpr float kFoldSeconds = 0.2f;

  /// Shows it folded. `onFolded` runs when the player has folded or unfolded it.
  void InitData(const AchievementInfo& info, std::function<void()> onFolded);

  bool IsUnfolded() const { return tsActive; }
  /// The height that it has once it has come to rest.
  int Height() const { return tsActive ? unfoldedHeight : kFoldedHeight; }

 private:
  struct SetCell : Row {
    Part<Sprite> icon{this, "icon"};
    Part<Label> name{this, "name"};
    Part<Object> tick{this, "tick"};  // veils what is still missing
  };

  void SetProgress(const AchievementInfo& info);
  void FillSetCell(SetCell& cell, const AchievementInfo& info, int id);
  void SetBtn(const AchievementInfo& info);
  void Unfold(bool value, float seconds);

  bool tsActive = false;
  int unfoldedHeight = kFoldedHeight;

  Part<Sprite> bg{this, "bg"};
  Part<Sprite> icon{this, "panelicon"};
  Part<Label> title{this, "labelTitle"};
  Part<Label> content{this, "labelContent"};
  Part<Label> time{this, "time"};
  Part<Label> achAdd{this, "achValue"};
  ClaimButton claim{this};
  Part<Object> btnAttach{this, "Locked"};
  Part<Object> btnDownProgress{this, "btnDownProgress"};
  Part<Object> arrow{this, "btnDownProgress/Arrow"};
  Part<Object> tween{this, "tween"};
  ItemStrip rewards{this, "tween/Rewards", {.scale = 0.74f, .perLine = 0}};
  Part<ProgressBar> progress{this, "tween/progress"};
  Part<Label> progressLabel{this, "tween/progress/Label"};
  Copies<SetCell> specPanel{this, "tween/specPanel"};
  GuideButton guideFirst{this, BtnId::SceneAchievement_GetFirst, "BtnGet"};
};

}  // namespace game
