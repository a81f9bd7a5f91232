#pragma once
#include "features/activities/model/ActivityModel.h"
#include "features/draws/model/CardBagItemData.h"

namespace game {

/// The draw from a bag that a reveal shows, as far as drawing it again depends on it.
struct BagDraw {
  int bag = 0;
  bool isTen = false;
  int buyNum = 0;    // purchases so far, this draw included
  int limitNum = 0;  // 0 = no limit
  float discount = kNoDiscount;

  CardBagDataList Bag() const;
  /// Sends the same draw, or warns that the limit forbids it.
  void SendAgain() const;
};

/// Returns null if the event is not listed or has ended.
ActivityRecord DrawEvent(ActivityId id);
/// Returns the discount that an event gives on each draw now.
float DrawDiscount();
/// Returns the row of the player's VIP level.
Vipinfo PlayersVip();
Items CardsAsItems(const std::vector<int>& cards);

}  // namespace game
