#pragma once

#include "ui/Toolkit.h"

namespace game {

/// The picture of a money tree, with its pot and the hand that picks it.
class MoneyTree {
 public:
  MoneyTree(PartOwner* owner, int maxwater) : maxwater(maxwater), owner(owner) {}

  void Draw(int waterings, bool canWater, bool isOwn);
  /// Darkens for a moment, when another tree takes its place.
  void Blink();

  Routine VisitWithPot();
  Routine VisitWithHand();
  Routine RaiseHand();

  const int maxwater;  // the waterings that ripen it

 private:
  struct Drop : Row {};

  PartOwner* owner;
  Part<Object> tree{owner, "Garden/Tree"}, fruits{owner, "Garden/Moneys"};
  Part<Object> pot{owner, "Garden/BtnPot"}, pouring{owner, "Garden/BtnPot/Pouring"};
  Part<Object> hand{owner, "Garden/BtnHand"}, waters{owner, "Garden/Waters"};
  Copies<Drop> drops{owner, "Garden/Waters/grid"};
};

}  // namespace game
