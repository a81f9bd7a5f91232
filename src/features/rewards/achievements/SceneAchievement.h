/*
 * Declares the achievement scene and the small dialog that explains it. The scene keeps a fixed
 * list of groups, the open group, the chosen sub-type and the counts of waiting rewards; its tabs
 * are redrawn from these as a whole. The right side shows either the overview or the rows of
 * achievementInfo, depending on the choice. Handlers are set up in OnInitDone, and the first
 * request is sent from OnShowDone.
 */
#pragma once
#include <map>

#include "engine/widgets/scrolling/ScrollView.h"
#include "features/rewards/achievements/ItemAch.h"
#include "features/rewards/widgets/Claiming.h"
#include "ui/common/CurrencyBox.h"

namespace game {

/// The groups of achievements at the left; the overview or one sub-type's list at the right.
class SceneAchievement final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneAchievement,
                                  .skin = "Game/Achievement/SceneAchievement",
                                  .music = "scene_02home_music"};

 private:
  // Shares the number space of the sub-types' ids, so no sub-type may have the id 0.
  static constexpr int kOverview = 0;

  /// The tab of a group or of a sub-type.
  struct AchBtn : Row {
    // Each tab holds both looks, and FillTab shows the one that fits: Group for a type whose pid
    // is 0, Sub for the others.
    Part<Object> group{this, "Group"};
    Part<Label> groupName{this, "Group/Label"};
    Part<Sprite> sub{this, "Sub"};
    Part<Label> subName{this, "Sub/Label"};
    Part<Object> hint{this, "icon"};
  };

  struct ItemHeadAch : Row {
    Part<Sprite> emblem{this, "Medal"};
    Part<Label> title{this, "title"};
    Part<ProgressBar> progress{this, "progress"};
    Part<Label> value{this, "progress/Label"};
  };

  void OnInitDone() override;
  // Starts on the overview, whose answer also brings the reward counts that the tabs need for
  // their dots.
  void OnShowDone() override { Choose(kOverview); }

  // --- The tabs
  void ShowTabs(float seconds);
  void FillTab(AchBtn& tab, const AchievementTypeInfo& type);
  void ClickGroup(int id);
  void Choose(int subType);
  void ShowDots();

  // --- The overview
  void ShowOverview(const Resgetachipandect_Pb& overview);

  // --- The list
  void TakeList(int subType, const std::vector<Achievement>& told);
  // Takes the id of an achievement, not of a sub-type.
  void TakeReward(int id);
  void UpdateItem();
  void StackRows(float seconds);
  // The index is the row's place in the list, which may be gone by the time the delayed check
  // runs.
  void FollowFold(int index);

  std::vector<AchievementGroup> groups = AchievementTypeInfoList::GetAchievementTypeSort();
  // An openGroup of 0 means that all groups are folded. Opening a group doesn't change chosen;
  // only Choose does.
  int openGroup = 0, chosen = kOverview;
  std::map<int, int> rewardNums;  // the claimable rewards of each group and sub-type
  bool isTakeOnce = false;        // all can be claimed at once
  int curCount = 0;               // the player's points
  // The rows of the last answered sub-type in display order. Choose empties the widgets but leaves
  // this as it is until TakeList replaces it.
  std::vector<AchievementInfo> achievementInfo;
  // Shared by the tabs and the list for the check that follows a fold.
  Call sightCheck;

  Part<Object> btnOverview{this, "PanelContent/scrollView/Overview"};
  // The same object as the parent of the tabs below: this part is for scrolling it, the other for
  // filling it. rowColumn and rows are paired likewise.
  Part<Object> tabColumn{this, "PanelContent/scrollView/Table"};
  Copies<AchBtn> achBtnTotal{this, "PanelContent/scrollView/Table"};
  Part<Object> btnAchAtt{this, "PanelContent/btnAchAtt"};
  CurrencyBox points{this, "PanelContent/Ach/Count", ItemType::Achievement};

  Part<Object> overviewPanel{this, "PanelScrollView_Head"};
  Part<ProgressBar> totalBar{this, "PanelScrollView_Head/progress"};
  Part<Label> totalLabel{this, "PanelScrollView_Head/progress/Label"};
  Part<Object> btnOnce{this, "PanelScrollView_Head/BtnOnce"};
  List<ItemHeadAch> heads{this, "PanelScrollView_Head/List/Items", {.perLine = 2}};

  Part<ScrollView> listView{this, "PanelScrollView"};
  Part<Object> rowColumn{this, "PanelScrollView/Child"};
  Copies<ItemAch> rows{this, "PanelScrollView/Child"};
  EmptyNote nothing{this, "PanelContent", {110, -35}};

  GuideButton guideBack{this, BtnId::SceneAchievement_Back};
  // These two have no path, since their tabs are made at run time; FillTab binds them when it
  // meets the guided ids.
  GuideButton guideGroup{this, BtnId::SceneAchievement_First};
  GuideButton guideSubType{this, BtnId::SceneAchievement_ChildFirst};
};

/// Explains achievements and their points.
class PanelAchievementAtt final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAchievementAtt,
                                   .skin = "Game/Achievement/PanelAchievementAtt",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
    // A tap anywhere on the dialog closes it too, not just one on the button.
    OnTap(skin(), [this] { Close(); });
  }
};

}  // namespace game
