/*
 * Declares the goddess scene with its state and the skin objects it binds by path. goddessInfos is
 * filled once when the scene is set up, and curSelectIndex points into it, while what the player
 * owns is asked of GoddessModel each time. ListArrived and Select settle the choice, and
 * SetGoddess draws whatever it is. Group1 and Group2 are the two pages that BottomHide exchanges.
 */
#pragma once
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/ProgressBar.h"
#include "features/home/goddess/GoddessSupport.h"
#include "features/home/model/GoddessModel.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/carousel/RoundAllItem.h"

namespace game {

/// The goddesses on an arc: the player wins them, raises them and sends one into battle.
class SceneGoddess final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneGoddess,
                                  .skin = "Game/Goddess/SceneGoddess",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  void OnDestroyFront() override;
  void BindButtons();
  void BindNews();

  void Activate();
  void LevelUp();
  void StarUp();

  void ListArrived();
  void Select(int index);
  void SetGoddess();
  void ShowSkill(int star);
  void ShowStarNeed();
  void UpdateRing();
  void BottomHide();

  // Needs a choice: with -1 the cast gives a huge index and at() throws. SetGoddess returns before
  // it gets here in that case.
  const GoddessInfo& Current() const { return goddessInfos.at(size_t(curSelectIndex)); }
  // Null if she is not won. It is looked up on each call, so no pointer is kept while a new list
  // comes in.
  const OwnedGoddess* Owned() const { return GetModel<GoddessModel>().Owned(Current().id); }

  std::vector<GoddessInfo> goddessInfos;
  int curSelectIndex = -1;  // -1 until the list has come or the player chooses
  // ListArrived clears it with the first list it handles, and from then on the player's choice is
  // kept.
  bool firstReset = true;
  bool isFirstDoneActive = false;  // he has won his first one in this visit
  bool hasStarNeed = false;        // the bag holds what the bar asks for
  // Attached to group2 in OnInitDone, before anything can call SetGoddess.
  Ref<GoddessSupport> support;

  Part<RoundAllItem> roundAllItem{this, "PanelRoundScrollView/Grounp"};
  Part<Object> main{this, "panelMain"};
  Part<Label> goddessName{this, "panelMain/name"};
  Part<PictureWidget> pic{this, "panelMain/pic"};
  Copies<Row> stars{this, "panelMain/stars"};
  Part<Object> upLvPar{this, "panelMain/nvshenshengji"},
      uiStarPar{this, "panelMain/nvshenshengxing"};
  Part<Object> btnSwitch{this, "panelMain/btnSwitch"}, toSupport{this, "panelMain/btnSwitch/Label"},
      toMain{this, "panelMain/btnSwitch/Back"};

  // Slides down while the support page is shown and takes the star bar and the buttons under it
  // along.
  Part<Object> below{this, "panelMain/below"}, needItem{this, "panelMain/below/item"};
  Part<ProgressBar> progress{this, "panelMain/below/progress"};
  Part<Label> progressNum{this, "panelMain/below/progressNum"};
  Part<Sprite> needItemBG{this, "panelMain/below/item/bg"},
      needItemIcon{this, "panelMain/below/item/icon"};
  DoubleTap tap;  // her star is raised where she was activated
  // Ownership decides between the first two, so exactly one of them is active after a redraw. Of
  // the two battle buttons one is shown if she is owned, and none otherwise.
  Part<Object> btnDoActive{this, "panelMain/below/BtnDoActive"},
      btnUpStar{this, "panelMain/below/BtnUpStar"}, btnSetWar{this, "panelMain/below/BtnFight"},
      btnCancelSetWar{this, "panelMain/below/BtnCancelFight"};
  GuideButton guideActive{this, BtnId::SceneGoddess_Active, "panelMain/below/BtnDoActive"};

  Part<Object> group1{this, "panelMain/Group1"}, group2{this, "panelMain/Group2"},
      upLvPanel{this, "panelMain/Group1/UpLvPanel"},
      btnUpLvl{this, "panelMain/Group1/UpLvPanel/BtnUpLvl"};
  Part<Label> lvlStr{this, "panelMain/Group1/lvl"};
  Copies<GoddessEffectRow> propertys{this, "panelMain/Group1/propertys"};
  Copies<GoddessCostRow> needs{this, "panelMain/Group1/UpLvPanel/needs"};
  Part<Sprite> skillBG{this, "panelMain/Group1/skillIcon"},
      skillDescPanel{this, "panelMain/skillDescPanel"};
  Part<Label> skillDesc{this, "panelMain/skillDescPanel/skillDesc"};
};

}  // namespace game
