#pragma once
#include "cards/model/equipment/CardNEquipModel.h"
#include "ui/Toolkit.h"

namespace game {

/// The tab of the four pieces that a general wears. While it is refining, a tap on a piece opens
/// the refining pane instead of its tip.
class CardInfoNewEq final : public Row {
 public:
  void InitData();
  void ClickCloseRefine();

 private:
  struct Slot : Row {
    int shown = 0;  // the piece's record
    Part<Object> piece{this, "Piece"};
    Part<Object> empty{this, "type"};
    Part<Object> effect{this, "effect"};
    Part<Object> rico{this, "rico"};
  };

  void Created() override;
  void ShowSlots(bool celebrates);
  void SetRefining(bool value);
  void ClickShowTips(int pos);
  void ClickShowPanel(int pos);
  void ClickOneKey();
  void ClickOneKeyDown();
  void ClickDecode();
  void ClickOpenRefine();

  CardNEquipModel& cardNEModel = GetModel<CardNEquipModel>();
  bool isOpenRefine = false;

  Parts<Object> slots{this, "panel/{0}", 0, kEquipSlots - 1};
  Part<Object> deeds{this, "group_BG/grid"};
  Part<Object> library{this, "group_BG/grid/ButtonBackPack"};
  Part<Object> wearBest{this, "group_BG/grid/ButtonOneKeyUse"};
  Part<Object> release{this, "group_BG/grid/ButtonDeco"};
  Part<Object> takeOffAll{this, "group_BG/grid/ButtonOneKeyDown"};
  Part<Object> openRefine{this, "group_BG/ButtonOpenRefine"};
  Part<Object> closeRefine{this, "group_BG/ButtonCloseRefine"};
  GuideButton guideLibrary{this, BtnId::SceneCardInfo_NEBagBtn};
  GuideButton guideWearBest{this, BtnId::SceneCardInfo_NELibPanelOneKey};
};

}  // namespace game
