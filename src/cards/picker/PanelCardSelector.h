#pragma once
#include "cards/model/choosing/CardChoice.h"
#include "cards/widgets/CardGroup.h"
#include "engine/input/Input.h"
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {

/// Lets the player choose generals for a line-up, a march or an errand: a tapped card flies into
/// the strip below. Argument 0: the `CardChoice`. Open it with `PickCards`.
class PanelCardSelector : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCardSelector,
                                   .skin = "Game/CardLibrary/PanelCardSelector",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};
  static constexpr int perRows = 6;

  void InitOuSideData(CardChoice asked);
  void SetHideTabOuSide(bool showsTabs) { tabGroup->SetActive(showsTabs); }
  /// Changes the grouping, but not the tab.
  void RefreshOther(GROUP_TYPE grouping);
  const std::vector<int>& GetSelectCardModel() const { return choice.hadSelectRecords; }

 protected:
  // --- For a picker with rules of its own

  virtual void Sort(CardRecords& cards, GROUP_TYPE grouping) const {
    SortForPicker(cards, grouping);
  }
  /// A card that is out takes no taps, and is dropped from those chosen at the start.
  virtual bool IsOut(const CardModel&) const { return false; }
  /// Called last for each tile that shows a card: in the list, in the strip and in flight.
  virtual void Dress(CardItem&, const CardModel&) const {}

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;

  CardRecord Candidate(int record) const;
  bool IsChosen(int record) const;
  bool IsExploring(int record) const;
  bool TheCardGeneralIsSame(const CardModel& card) const;
  void Mark(CardItem& tile, const CardModel& card);

  void OnClickItem(CardItem& tile);
  void Choose(const CardModel& card, const CardItem& tile);
  void PutBack(int record);
  void Drop(int record);
  void FlyCardToTarget(const CardModel& card, Vector3 from, Vector3 to);
  void ReSortIdList();
  void ResetCardSelect();
  void Answer();

  CardChoice choice;
  CardRecords cardModelList;
  int lastChosen = 0;  // a record; 0 after a card was put back
  std::optional<InputBlock> inFlight;

  Part<Object> tabGroup{this, "panel_main/group_03_checkboxbtn"};
  Tabs tabs{this, "PanelCardSelector.tabs", CardTabNames()};
  List<CardGroup> wrap{this, "panel_scrollview/drag"};
  EmptyNote noCardDialog{this, "panel_main", {0, 60}};
  Part<ScrollView> stripView{this, "panel_selectscroll"};
  Copies<CardItem> strip{this, "panel_selectscroll/drag"};
  Part<Object> cardInstance{this, "panel_fly/item_model"};
  Part<Object> target{this, "panel_main/target"};
  Part<Label> numLabel{this, "panel_main/SenteSumLabel/SumValue"};
  Part<Object> btnTrue{this, "panel_main/BtnTrue"};
  Part<Object> btnClose{this, "panel_main/BtnBcak"};
  GuideButton guideOK{this, BtnId::PanelCardSelector_OK};
  GuideButton guideBack{this, BtnId::PanelCardSelector_Back};
  GuideCard guideCard{this, BtnId::PanelCardSelector_No1OutPve};
};

}  // namespace game
