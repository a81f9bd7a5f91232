/*
 * Declares a scene that binds its widgets by path to nodes of one skin and keeps the state its
 * methods share: the chest rows, the liveness and the state of claiming everything at once.
 * FillErrand and FillChest each pair one row widget with the record it shows. Claiming everything
 * is split into a start, a step and an end, with a flag and a scheduled call kept between them.
 */
#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/campaign_map/model/DaliyListModel.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemReward.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Today's errands below the bar of liveness with its chests.
class SceneDaily final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneDaily,
                                  .skin = "Game/EverydayTask/SceneDaily",
                                  .music = "scene_02home_music"};

 private:
  struct ItemDaily : Row {
    Part<Sprite> ground{this, "bg"}, icon{this, "icon"};
    Part<Label> title{this, "labelTitle"}, progress{this, "leave"}, liveness{this, "liveness"};
    Part<ProgressBar> bar{this, "Bar"};
    Part<Object> claim{this, "attach"}, go{this, "go"};
    ItemStrip rewards{this, "Rewards", {.scale = 0.8f}};
  };
  struct Chest : Row {
    Part<Label> threshold{this, "num"};
    Part<Sprite> box{this, "icon_box"};
    Part<Object> effect{this, "effect"};
  };

  void OnInitDone() override;
  void OnShowDone() override;
  void ShowErrands();
  void FillErrand(ItemDaily& row, const DailyModel& errand);
  void ShowChests();
  void FillChest(Chest& chest, const LivenessInfo& row);
  // The scene has one tip for all chests, so the row and a horizontal position are passed in.
  void ShowChestTip(const LivenessInfo& row, float x);
  void ClaimAll();
  void ClaimNext();
  void EndClaimAll();

  std::vector<LivenessInfo> chestRows;
  Liveness liveness;
  bool isonekey = false;  // "claim all" is under way
  // Kept as a member so that a pending step can still be cancelled.
  Call nextClaim;

  List<ItemDaily> dailyList{this, "PanelScrollView/Child"};
  EmptyNote allDone{this, "PanelContent", {0, -140}};
  Part<Label> labelLeave{this, "PanelContent/Info/labelLeave"},
      labelActive{this, "PanelContent/Info/labelActive"};
  Part<ProgressBar> bar{this, "PanelContent/Info/scrollbar"};
  // The chests hang below the bar's own node, so hiding the bar hides them too.
  Copies<Chest> itemList{this, "PanelContent/Info/scrollbar/GroupBox"};
  Part<Object> btnGet{this, "PanelContent/BtnGet"};
  Part<Sprite> pressTip{this, "PanelTip/press_tip"};
  Part<Label> tipLabel{this, "PanelTip/press_tip/label"};
  Copies<ItemReward> tipRewards{this, "PanelTip/press_tip/grid"};
  GuideButton guideBack{this, BtnId::SceneDaily_Back};
  // Bound to the same node as `btnGet`, so both paths have to change together.
  GuideButton guideOneKey{this, BtnId::SceneDaily_OneKey, "PanelContent/BtnGet"};
};

}  // namespace game
