#pragma once
#include "features/draws/model/CardBagItemData.h"
#include "ui/Toolkit.h"

namespace game {

/// One bag of the draw scene: its picture, the prices of one draw and of ten, and its clocks.
class CardBagItem final : public Row {
 public:
  void InitData(const CardBagItemData& listed, const Vipinfo& vip, float discount);

  Part<Object> btnOne{this, "ButtonOne"};

 private:
  void ShowPrices(const Vipinfo& vip, float discount);
  void SetLimitStatus(int vipLv);
  void SetLockStatus();
  void StartClocks();
  void ShowFreeIn(std::optional<int64_t> seconds);  // nothing: no free draw is to come
  void Shake();

  void ClickOne();
  void ClickTen();

  std::optional<CardBagItemData> bag;
  std::optional<int> purchasesLeft;  // as far as the player is shown them

  Part<Sprite> place{this, "Place"};
  Part<Object> bagTexture{this, "CardBag"};
  Copies<Row> fan{this, "CardBag/Fan"};
  Part<Label> title{this, "Name/Label"};
  Part<Object> btnTen{this, "ButtonTen"};
  Part<Object> tenTip{this, "ButtonTen/iconTip"};
  Part<Label> tenTipText{this, "ButtonTen/iconTip/label"};
  Part<Label> lblFree{this, "LabelFree"};
  Part<Label> lblPayOne{this, "TranPayOne/label"};
  Part<Label> lblPayTen{this, "TranPayTen/label"};
  Part<Sprite> payOne{this, "TranPayOne/pay"};
  Part<Sprite> payTen{this, "TranPayTen/pay"};
  Part<Object> tipFreeOne{this, "TranPayOne/free"};
  Part<Object> limitTran{this, "Limit"};
  Part<Label> limitText{this, "Limit/label"};
  Part<Object> lockTran{this, "Lock"};
  Part<Label> lockText{this, "Lock/label"};
  Part<Label> activeTime{this, "LabelActive"};
  Countdown freeClock{this}, eventClock{this};
  RoutineHandle shaking;
};

}  // namespace game
