/*
 * Declares the scene for both views of the star board, with its state first and the parts of its
 * skin after it, each bound to a path. The state falls into what the server told (`board`,
 * `hasList`), what is looked at (`showType`, `curSSeriesId`, `curSMid`) and what the last drawing
 * worked out (`run`, `curNodeId`, `nextNodeActiveGo`). UpdateData turns the first two groups into
 * the third, so a change to them shows only after it has run.
 */
#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/star_mansion/mansion/StarWidgets.h"
#include "ui/common/BoxTopTitle.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The star board: the mansions of one constellation, or the seven stars of one mansion. What is
/// lit makes all generals stronger. Optional arguments: the constellation, the `ShowPanelType`.
class SceneStarMansion final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneStarMansion,
                                  .skin = "Game/LotStar/SceneStarMansion",
                                  .music = "scene_02home_music"};
  // The second scene argument is cast to this type, so the order counts: 0 is Series and 1 is
  // Mansion.
  enum class ShowPanelType { Series, Mansion };

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void AskForMansions();
  void AskForStarSoul();
  void TakeMansions(const Resstarmansion_Pb& reply);
  // Sets the number on the board and in the currency box together, without redrawing the rest.
  void SetStarSoul(int count);

  void OnBtnBack();
  void ShowView(ShowPanelType view);
  void SwitchSeries(int id);
  void SwitchMansion(int id);
  void ClickMansion(int id);

  // Draws the current view from the state and asks the server for nothing.
  void UpdateData();
  void ShowMansions();
  void InitMainUI();
  void InitNodesShow();
  void ShowNextNode(const Mansion& mansion);

  void ShowPanelAction();
  void ActivateMansion();
  void ActivateNode();
  void PlayNodeEffect();
  void ShowTotals(const Resstarserieseft_Pb& reply);
  void ShowPanelItemSkip();
  void ShowPopUp(Ref<Object> shown);  // null closes all
  void StartStarBoss();

  // Emptied by OnSetArgs and filled by TakeMansions. Its star soul count is set apart from the
  // list, by SetStarSoul.
  StarBoard board;
  // True from the first list after the scene was given its arguments; until then a star soul reply
  // must not draw.
  bool hasList = false;
  ShowPanelType showType = ShowPanelType::Series;
  int curSSeriesId = 1;
  // Set in UpdateData alone, so after a change of curSSeriesId it is still the old one until the
  // next drawing.
  MansionRun run;     // of that constellation
  int curSMid = -1;   // the mansion in view, or the one that is about to be opened
  int curNodeId = 0;  // the star on offer; 0 = not known yet
  // The first is the earliest dark star of the mansion last drawn, null if all are lit. The second
  // is the effect played on a star, replaced by the next one and destroyed on the way back to the
  // constellation.
  Ref<Object> nextNodeActiveGo, nodeEffGo;
  // May stay null, so it is tested before each use.
  Ref<BoxTopTitle> topBar;

  Part<Object> content{this, "PanelContent"};
  Part<PictureWidget> sky{this, "Bg"};
  Part<Sprite> emblem{this, "PanelContent/DIcon"};
  CurrencyBox starSoul{
      this, "PanelContent/StarSoul/Count", ItemType::StarSoulCoin, {9999, Suffix199}};
  Part<Object> btnAdd{this, "PanelContent/StarSoul/btnAdd"};

  Part<Object> panelMain{this, "PanelMain"};
  // Holds the mansions in the order of their ids, as ActivateMansion finds an item at its id less
  // run.first.
  Copies<MansionItem> details{this, "PanelMain/Details"};
  Part<Object> mainThreads{this, "PanelMain/Pros"};
  // Its children are named by the number of the constellation, such as "2".
  Part<Object> mainEff{this, "PanelMain/MainEff"};
  Part<Object> mainContent{this, "PanelContent/MainContent"};
  Part<Object> btnStarAction{this, "PanelContent/MainContent/BtnStarAction"};
  Part<Object> starsFirst{this, "PanelContent/MainContent/StarsFirst"};  // why that is grey
  Part<Object> btnMLast{this, "PanelContent/MainContent/BtnMLast"};
  Part<Object> btnMNext{this, "PanelContent/MainContent/BtnMNext"};

  // Has a child for a constellation, named like "Series_2", with the stars under "Nodes" and the
  // threads under "Pros". Only the one that matches curSSeriesId is active.
  Part<Object> panelNodes{this, "PanelNodes"};
  Part<Object> nodeContent{this, "PanelContent/NodeContent"};
  Part<Label> nodeName{this, "PanelContent/NodeContent/ActionInfo/Name"};
  Part<Label> nodeDes{this, "PanelContent/NodeContent/ActionInfo/Des"};
  Part<Label> nodeHint{this, "PanelContent/NodeContent/ActionInfo/Hint"};
  Part<Object> btnNodeUp{this, "PanelContent/NodeContent/ActionInfo/BtnNodeUp"};
  BonusLines nodeBonuses{this, "PanelContent/NodeContent/Ates"};
  Part<Label> mansionName{this, "PanelContent/NodeContent/Toggle/Name"};
  Part<Object> btnTLast{this, "PanelContent/NodeContent/Toggle/BtnTLast"};
  Part<Object> btnTNext{this, "PanelContent/NodeContent/Toggle/BtnTNext"};

  Part<Object> mask{this, "Mask"};
  Part<Object> panelTotalAte{this, "PanelTotalAte"};
  BonusLines totals{this, "PanelTotalAte/Ates"};
  EmptyNote noTotals{this, "PanelTotalAte", {117, 40}};
  Part<Object> panelAction{this, "PanelAction"};
  Parts<Label> des{this, "PanelAction/Des{0}", 1, 3};
  ItemStrip costs{this,
                  "PanelAction/Costs",
                  {.perLine = 100,
                   .style = ItemGridOptions::IconAddUnderNumber,
                   .clickSkip = true,
                   .pivot = Pivot::Center}};
  Part<Object> panelItemSkip{this, "PanelItemSkip"};
  Part<Label> soulName{this, "PanelItemSkip/LabelName"};
  Part<Label> soulDes{this, "PanelItemSkip/LabelDes"};

  // This one and guideNodeUp have no path here and are bound in OnInitDone; the others name their
  // button at once.
  GuideButton guideBack{this, BtnId::SceneStarMansion_Back};
  GuideButton guideAction{this, BtnId::SceneStarMansion_MainAction,
                          "PanelContent/MainContent/BtnStarAction"};
  GuideButton guideUse{this, BtnId::SceneStarMansion_PanelAction, "PanelAction/BtnActionUse"};
  GuideButton guideNodeUp{this, BtnId::SceneStarMansion_NodeUp};  // or the first mansion
  GuideButton guideAdd{this, BtnId::SceneStarMansion_AddMoney, "PanelContent/StarSoul/btnAdd"};
  GuideButton guideGo{this, BtnId::SceneStarMansion_ToAddMoney, "PanelItemSkip/Item/BtnLabelGO"};
  GuideButton guideTotals{this, BtnId::SceneStarMansion_ShowStarAte, "PanelContent/BtnStarAte"};
};

}  // namespace game
