#pragma once
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/HubPage.h"

namespace game {

/// The dice game: the player's head walks around a ring of prizes and wins the one it stops on.
class PanelPropDial final : public HubPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelPropDial, "Game/Activity/PanelPropDial");

 private:
  static constexpr int MAXNUM = 20;  // cells on the ring

  struct ItemPropDial : Row {
    void SetData(const ItemData& prize);
    void ShowMultiple(int multiple);

    bool isFilled = false;
    Part<Sprite> frame{this, "bg"};
    Part<Sprite> icon{this, "Icon"};
    Part<Label> times{this, "Icon/num"};
    Part<Label> count{this, "num"};
    Part<Object> badge{this, "FoldImage"};
    Part<Label> badgeText{this, "FoldImage/Label"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  bool AcceptsClick() override { return operAtion; }

  void BuyDice();
  void Throw(int dice);
  void AskToThrowAll();
  void SetSkip(bool skips);

  void TakeThrow(const Resdowheelsurf_Pb& reply, int dice);
  Routine Walk(std::vector<int> faces, int end, Items prizes);
  void EndThrow(int end, const Items& prizes);
  void ShowBoard();
  void ShowFace(int face);
  void PlaceToken(int position);
  ItemPropDial& Cell(int index) { return cells[index]->GetOrAttach<ItemPropDial>(); }

  ActivityView activity{ActivityId::PropDial};
  ItemData die;
  int startPos = 0, allDiceNum = 0, multiple = 1, nowBuyNum = 0;
  int dice_Num = 0;  // the face that was thrown last; 0 = not thrown yet
  bool select_skip = false;
  bool operAtion = true;  // false while a throw is shown

  Parts<Object> cells{this, "Ring/Cell{0}", 1, MAXNUM};
  Part<Object> token{this, "Ring/UserHead"};
  Part<Sprite> head{this, "Ring/UserHead/HeadImage"};
  Part<Sprite> diceIcon{this, "BtnDice/DiceIcon"};
  Part<Label> steps{this, "BtnDice/DiceNum"};
  Part<Label> diceOwned{this, "BtnDiceAdd/DiceNum"};
  Part<Label> foldNum{this, "Right/FoldLabel/FoldNum"};
  Part<Object> skipTick{this, "BtnSkip/Tick"};
};

}  // namespace game
