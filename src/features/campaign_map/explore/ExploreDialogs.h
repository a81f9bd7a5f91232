#pragma once
#include "features/campaign_map/model/Exploration.h"
#include "ui/Toolkit.h"
#include "ui/generals/GPreview.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// A place in a row of generals who all do the same.
class ExplorerFigure final : public Row {
 public:
  void Show(int cardId, const std::string& action);

 private:
  Ref<GPreview> figure;
};

/// A slot's task: who goes, with what chance and for what; later, how far they have come.
/// Arguments: whether it is over, the records of the generals who are away, the `Exploreitem`.
class PanelExploreInfo final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelExploreInfo,
                                   .skin = "Game/Explore/PanelExploreInfo",
                                   .maskStyle = BlackAlpha};

 private:
  struct ProfessionItem : Row {
    Part<Sprite> icon{this, "icon"};
    Part<Object> tick{this, "tick"};
  };
  struct Seat : Row {
    Part<Object> card{this, "Card"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeList(const Resupexplore_Pb& list);
  std::vector<Explorer> Chosen() const;
  void ShowChoice();
  void ShowLook();
  void ShowRewards();
  void PickGenerals();
  void ToggleDouble();
  void StartTask();
  void TaskStarted(const Reqstartexplore_Pb& asked);
  void StopEarly();

  Exploreitem param;
  std::optional<ExploreTaskInfo> task;
  std::vector<int> exploredCard, cardSelects;
  bool isOver = false, isRunning = false, doubleTicking = false, isNoReward = false;

  Part<Object> taskInfo{this, "panelContent"}, exploring{this, "panelExploring"};
  Part<Sprite> difficulty{this, "panelContent/Icon"};
  Part<Label> level{this, "panelContent/lvl"}, name{this, "panelContent/name"},
      content{this, "panelContent/content"};
  Copies<ExplorerFigure> runners{this, "panelExploring/Generral"};
  Part<Label> duration{this, "panelCommon/Time"}, chance{this, "panelCommon/ExploerSuccess"},
      rewardHeading{this, "panelCommon/Describe_2/Label"},
      doublePrice{this, "panelCommon/doublePanel/doubleNum"};
  Part<Object> noReward{this, "panelCommon/noReward"}, btnStart{this, "panelCommon/BtnExplore"},
      btnStop{this, "panelCommon/BtnOverExplore"}, btnAuto{this, "panelCommon/BtnAuto"},
      doublePanel{this, "panelCommon/doublePanel"},
      doubleToggle{this, "panelCommon/doublePanel/doublebg"},
      doubleTick{this, "panelCommon/doublePanel/doubleTick"};
  Copies<Seat> seats{this, "panelCommon/Enemy/grid"};
  Part<Object> wanted{this, "panelCommon/profession"};
  Copies<ProfessionItem> professionItems{this, "panelCommon/profession/grid"};
  ItemStrip rewards{this, "panelCommon/Rewards", {.scale = 0.85f, .perLine = 0}};
  ItemStrip extra{this, "panelCommon/Extra", {.scale = 0.85f, .perLine = 0}};
  GuideButton guideSeat{this, BtnId::SceneExploreInfo_02, "panelCommon/Enemy/grid/item0"};
  GuideButton guideStart{this, BtnId::SceneExploreInfo_03, "panelCommon/BtnExplore"};
  GuideButton guideAuto{this, BtnId::SceneExploreInfo_04, "panelCommon/BtnAuto"};
};

/// What the generals have brought home. Arguments: the `Exploreitem` as it was before the end,
/// whether it was a success, the stage of the reward.
class PanelExploreReward final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelExploreReward,
                                   .skin = "Game/Explore/PanelExploreReward",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};
  float zSpace() const override { return 500; }

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> content{this, "content"};
  Part<Object> btnGetReward{this, "btnGetReward"};
  Copies<ExplorerFigure> generals{this, "generalGrounp"};
  ItemStrip rewards{this, "gridReward/List", {.perLine = 0, .pivot = Pivot::Center}};
};

}  // namespace game
