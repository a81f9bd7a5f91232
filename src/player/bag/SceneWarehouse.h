#pragma once
#include "player/bag/BagBatch.h"
#include "player/bag/PropCell.h"
#include "player/bag/details/PropDetailView.h"
#include "ui/SceneBase.h"
#include "ui/buttons/GuideButton.h"
#include "ui/buttons/Tabs.h"
#include "ui/lists/List.h"
#include "ui/tips/PromptDialog.h"

namespace game {

/// The player's bag, page by page. A click shows a record; with the buttons below the list, many
/// are sold, opened or taken apart together.
class SceneWarehouse final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneWarehouse,
                                  .skin = "Game/Warehouse/SceneWarehouse",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnShowDone() override;

  void ShowTab(BagTab page);
  void ShowList();

  void Click(PropCell& cell);
  void ShowDetail(PropCell& cell);
  void Choose(PropCell& cell);
  /// Returns whether the piece can be set back to how it was made; the player is told why not.
  bool CheckReset(int line, const PropModel& piece) const;

  void SetMode(BagMode next);
  void Leave();  // back to browsing, with nothing chosen
  /// The button of a mode leads into it, and then does it to all that is chosen.
  void Press(BagMode pressed);
  void PressSell();
  void PressDecompose();
  void AskForSale();
  void PressReset();
  void LayOutButtons();

  BagTab tab = BagTab::All;
  BagMode mode = BagMode::Browse;
  float topLine = 0;  // to which the player has scrolled the list
  BagChoices choices;
  BagBatch batch{this};
  Call asking;  // for how much the chosen records are to be sold

  Part<Object> info{this, "PanelWarehouseInfo"};
  Ref<PropDetailView> detail;
  Part<Panel> panelMove{this, "PanelMove"};
  List<PropCell> list{this, "PanelMove/Items", {.perLine = 6, .marker = "PanelContent/ClickBox"}};
  Tabs tabs{this,
            "SceneWarehouse.wBtn",
            {"BtnAll", "BtnProps", "BtnTreasure", "BtnEquipment", "BtnStone"}};
  EmptyNote nothing{this, "PanelContent", {200, 0}};

  Part<Object> btns{this, "PanelContent/Btns"}, sell{this, "PanelContent/Btns/BtnAllSell"},
      open{this, "PanelContent/Btns/BtnAllOpen"}, resolve{this, "PanelContent/Btns/BtnAllResolve"},
      reset{this, "PanelContent/Btns/BtnRRFind"}, resetOk{this, "PanelContent/Btns/BtnRRFindOk"},
      cancel{this, "PanelContent/Btns/BtnAllCancel"}, compose{this, "PanelContent/Btns/BtnCompose"};
  GuideButton guideSell{this, BtnId::ScenePack_BtnAllSell, "PanelContent/Btns/BtnAllSell"},
      guideOpen{this, BtnId::ScenePack_BtnAllOpen, "PanelContent/Btns/BtnAllOpen"},
      guideResolve{this, BtnId::ScenePack_BtnAllResolve, "PanelContent/Btns/BtnAllResolve"},
      guideReset{this, BtnId::ScenePack_BtnRRFind, "PanelContent/Btns/BtnRRFind"},
      guideResetOk{this, BtnId::ScenePack_BtnRRFindOk, "PanelContent/Btns/BtnRRFindOk"},
      guideCancel{this, BtnId::ScenePack_BtnAllSellCancel, "PanelContent/Btns/BtnAllCancel"};
};

}  // namespace game
