#pragma once
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/ProgressBar.h"
#include "features/campaign_map/model/Exploration.h"
#include "ui/Toolkit.h"

namespace game {

/// One place of the landscape: under clouds until it is bought, then with its task.
class ItemExplore final : public Row {
 public:
  /// Without a record the slot is locked.
  void Show(const ExploreTaskPosInfo& row, std::optional<Exploreitem> record);
  /// `inUse` holds the records of the generals who are away.
  void Click(const std::vector<int>& inUse);

  Part<Object> mainPanel{this, "mainPanel"};
  Part<PictureWidget> background{this, "itemBG"};

 private:
  struct Marker : Row {};

  void ShowProgress();
  void ShowMarkers();
  void AskToOpen();

  ExploreTaskPosInfo posInfo;
  std::optional<Exploreitem> param;
  std::optional<ExploreTaskInfo> info;
  bool isOver = false;
  Call endTimer;

  Part<Sprite> chest{this, "boxBG"}, icon{this, "mainPanel/Icon"};
  Part<Object> lockPanel{this, "lockPanel"}, doubleReward{this, "mainPanel/doubleReward"};
  Part<Label> price{this, "lockPanel/num"}, vip{this, "lockPanel/vip"};
  Part<Label> name{this, "mainPanel/name"}, time{this, "mainPanel/time"},
      percent{this, "mainPanel/prt"};
  Part<ProgressBar> progress{this, "mainPanel/progress"};
  Copies<Marker> parts{this, "mainPanel/progressPart"};
};

/// A landscape with five places to which generals can be sent.
class SceneExplore final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneExplore,
                                  .skin = "Game/Explore/SceneExplore",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void ShowSlots();
  void ShowOutcome(int pos, const Ressuccess_Pb& outcome);
  std::vector<int> GeneralsAway() const;

  std::map<int, Exploreitem> exploreItems;  // by slot
  Part<Object> backPicture{this, "PanelContent/BGBack"};
  Part<ScrollView> view{this, "PanelContent/PanelScrollView"};
  Copies<ItemExplore> explores{this, "PanelContent/PanelScrollView/Slots"};
  GuideButton guideBack{this, BtnId::SceneExplore_Back};
  GuideButton guideFirst{this, BtnId::SceneExplore_First};
  GuideButton guideFirstBg{this, BtnId::SceneExplore_FirstBg};
};

}  // namespace game
