#pragma once
#include "player/bag/details/PropDetail_Base.h"

namespace game {

/// Goods that wait to be escorted.
class PropDetail_CarrySupply final : public PropDetail_Base {
 private:
  void Created() override;
  void Draw() override {}
  Part<Object> btnCarry{this, "BtnCarry"};
};

}  // namespace game
