#pragma once
#include "features/draws/reveal/TimeCardModelInfo.h"

namespace game {

/// One of the ten places into which cards are dealt.
class itemLuckyCardTen final : public Row {
 public:
  /// Shows the card. A great one is held in the middle until `PlayBetterEnd`.
  void InitData(const ItemData& reward);
  void PlayBetterEnd();

 private:
  void PlayLow();
  void PlayBetterStart();
  void ShowColorEffect();

  int color = RevealWhite;
  Vector3 selfPosition{0};
  int selfOrder = 0;  // among its siblings

  Part<Object> face{this, "Face"};
  Part<Object> behind{this, "Behind"};
  Part<Object> front{this, "Front"};
  Ref<Object> specEffect;
};

/// Deals up to ten cards, one after the other, and holds each great one before the lamp.
class luckyCardTenMgr final : public Row {
 public:
  void InitData(Items rewards, std::function<void()> playFinish);

 private:
  Routine Play(Items rewards, std::function<void()> playFinish);
  Routine HoldGreatCard();

  bool isHeld = false;

  Parts<Object> items{this, "Slot{0}", 1, 10};
  Part<Object> Mask{this, "Mask"};
};

}  // namespace game
