#pragma once
#include "cards/model/CardModel.h"
#include "ui/Toolkit.h"
#include "ui/generals/CommonCard.h"

namespace game {

/// A place of the line-up: a card, a plus, a lock, or nothing.
struct ItemLotMem final : Row {
  enum class Empty { Open, Locked, Absent };
  void SetData(const CardModel* card, Empty otherwise);

  Part<Object> add{this, "add"};
  Part<Object> lock{this, "lock"};
  Part<Object> icon{this, "Card"};
};

/// The generals who beat the star boss. Arguments: their card records, the places that are open.
class PanelLotMem final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLotMem,
                                   .skin = "Game/LotStar/View/PanelLotMem",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};
  static constexpr int perRows = 8;

  /// Gets their card records and their power.
  std::function<void(const std::vector<int>& heroIds, int power)> onChosen;

  /// Ends the whole view if there is no line-up yet, since there is nothing behind the dialog then.
  void Close() override;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void updateView();
  void FillPlace(ItemLotMem& place, int number);
  void ChooseCards();
  void onClickIsOk();

  std::vector<int> heroIds;
  CardRecords cards;  // those of them that are still owned
  int heroNum = 0;
  int power = 0;
  bool isCloseAll = false;

  List<ItemLotMem> wrap{
      this, "panel_scrollview/drag", {.perLine = perRows, .disableDragIfFits = true}};
  Part<Label> powtext{this, "powtext"};
  Part<Label> numtext{this, "numtext"};
  GuideButton guideGo{this, BtnId::PanelLotMem_BtnGo, "BtnOkMem"};
  GuideButton guideAdd{this, BtnId::PanelLotMem_AddGeneral};
};

}  // namespace game
