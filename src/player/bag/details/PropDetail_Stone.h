#pragma once
#include "player/bag/details/PropDetail_Deals.h"

namespace game {

/// A gem: what it raises for the general who wears it.
class PropDetail_Stone final : public PropDetail_Deals {
 private:
  void Draw() override;
  void Use() override;
  void Sell() override;

  StoneInfo stone;
  Part<Label> lvTrans{this, "Level"};
};

}  // namespace game
