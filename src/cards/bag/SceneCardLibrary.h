/*
 * Joins tabs, a list of card rows and the selection rail into one scene. The chosen tab sets
 * `groupType`, from which the list's lines are made, and the rail decides what a tap on a tile
 * does. The cards themselves stay in the store.
 */
#pragma once
#include "cards/bag/CardBagSelection.h"
#include "cards/widgets/CardGroup.h"

namespace game {

class BoxTopTitle;

/// The card bag: all the player's generals, by quality, level, country or profession. It opens as
/// it was left.
class SceneCardLibrary final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCardLibrary,
                                  .skin = "Game/CardLibrary/SceneCardLibrary",
                                  .music = "scene_02home_music"};
  static constexpr int perRows = 7;

  /// Changes the grouping and begins at the top.
  void RefreshOther(GROUP_TYPE grouping);

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  void OnHideFront() override;

  void ListenToStore();
  CardLines GetCardInfoByType();
  // `place` counts lines from the top: 2.5 means two lines and half of the third are scrolled
  // past.
  void RefleshCardData(float place);
  void InitItemData(CardGroup& row, const CardGroupItemBag& line);
  void OnClickItem(CardItem& tile);
  void InitCardNumber();
  void BuyRoom();

  GROUP_TYPE groupType = GROUP_TYPE::Quality;
  // Attached to the skin in `OnInitDone`, so it must not be used before.
  Ref<CardBagSelection> selection;
  // Holds the pending step of the tip, showing or hiding, so one cancel stops either.
  Call fullTip;

  Part<Object> panelMain{this, "panel_main"};
  Tabs tabs{this, "SceneCardLibrary.tabs", CardTabNames()};
  List<CardGroup> wrap{this, "panel_scrollview/drag"};
  Part<Label> labelBoxNum{this, "panel_main/nomal/info/num"};
  Part<Object> quationFull{this, "panel_main/nomal/info/Btn_Tip"};
  Part<Object> tipFull{this, "panel_UpScroll/TranTips"};
  Part<Object> mSoul{this, "panel_main/soul_top"};
  GuideButton guideBack{this, BtnId::SceneCardLibrary_Back};
  GuideCard guideKing{this, BtnId::SceneCardLibrary_King};
  GuideCard guideStone{this, BtnId::SceneCardLibrary_Stone};
};

}  // namespace game
