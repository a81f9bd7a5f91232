#pragma once
#include "cards/model/choosing/CardBagRules.h"
#include "cards/widgets/CardItem.h"

namespace game {

/// The rail of the card bag while the player chooses cards to sell, release, reset or inherit
/// from. It lies on the scene's skin.
class CardBagSelection final : public Row {
 public:
  Event<> onChange;  // other cards are marked now
  Event<> onLeave;
  Ref<Object> coinCounter;  // where the coins of a sale fly

  bool isSelect() const { return selectType.has_value(); }
  bool IsMarked(int record) const { return std::ranges::count(selectList, record) > 0; }

  void Enter(CardBagMode mode);
  void Leave();
  /// Marks or unmarks a card; for an inheritance, opens its dialog.
  void Toggle(CardItem& tile);
  void Submit();

 private:
  void Created() override;

  CardRecords Marked() const;
  void Changed();
  void OnCleanSellStatus();

  std::vector<int> Dummies() const;
  bool HasAllDummies() const;
  void ToggleDummies();
  void SelectCommonCard(bool isOn);
  void AskRelease();
  void RelaseCardSelect();
  void CheckReset(const Resgetgeneral_Pb& details);
  void ShowResetDone();
  void GoSellFXList();

  std::optional<CardBagMode> selectType;
  std::vector<int> selectList;                              // records, in the order of marking
  std::vector<std::pair<int, Ref<Object>>> sellFXPosition;  // by record: where an effect starts
  Ref<Object> flyTarget;
  Items itemDatas;  // what the last reset dialog promised
  ServerLink server{this};

  Part<Object> tranNomal{this, "panel_main/nomal"};
  Part<Object> tranUse{this, "panel_main/use"};
  Part<Object> sells{this, "panel_main/use/sells"};
  Part<Object> releases{this, "panel_main/use/releases"};
  Part<Object> backs{this, "panel_main/use/backs"};
  Part<Object> switches{this, "panel_main/use/switch"};
  Part<Object> btnOpenSell{this, "panel_main/use/BtnSale"};
  Part<Label> submitLabel{this, "panel_main/use/BtnSale/Label"};
  Part<Label> labelSellSelectNum{this, "panel_main/use/sells/lblNum"};
  Part<Label> labelSellPrice{this, "panel_main/use/sells/lblMoney"};
  Part<Object> btnDummies{this, "panel_main/use/sells/ButtonDummies"};
  Part<Object> dummiesMark{this, "panel_main/use/sells/ButtonDummies/Mark"};
  Part<Label> labelReleaseNum{this, "panel_main/use/releases/lblNum"};
  Part<Object> btnReleaseSelect{this, "panel_main/use/releases/ButtonGet"};
  Part<Object> autoMark{this, "panel_main/use/releases/ButtonGet/Mark"};
  Part<Object> btnReleaseTip{this, "panel_main/use/releases/ButtonQua"};
  Part<Object> tipRelease{this, "panel_UpScroll/TranTips2"};
  Part<Object> btnTipBack{this, "panel_main/use/backs/ButtonTipBack"};
  Part<Object> tipBack{this, "panel_UpScroll/TranTips3"};
  Part<Label> tipBackLabel{this, "panel_UpScroll/TranTips3/Label"};
  Part<Object> soulCount{this, "panel_main/soul_top/Count"};
  Part<Sprite> sellFX{this, "panel_UpScroll/effect_sell"};
};

}  // namespace game
