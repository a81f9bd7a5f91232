#pragma once
#include "player/bag/details/PropDetail_Deals.h"

namespace game {

/// Chips that make a general's skin once there are enough of them.
class PropDetail_Skin final : public PropDetail_Deals {
 public:
  void OnItemCountChange() override;
  void OnWarehuseModelUpdateFinish() override { NumChanged(); }

 private:
  void Draw() override { UpdateBtn(); }
  void NumChanged() override;
  void Use() override;
  void UpdateBtn();
};

}  // namespace game
