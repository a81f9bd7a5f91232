#pragma once
#include "player/bag/details/PropDetail_Deals.h"
#include "player/bag/details/WareHouseNEQShow.h"
#include "ui/items/RefiningStars.h"

namespace game {

/// A piece of equipment, which can be taken apart.
class PropDetail_NewEquip final : public PropDetail_Deals {
 public:
  PropDetail_NewEquip();

 private:
  void Draw() override;
  void Use() override;
  bool IsPrecious() const override;

  std::shared_ptr<const NEQModel> neqModel;
  RefiningStars stars{this, "Head/star"};
  Part<Object> wareNEQShow{this, "WarehouseNEQShow"}, worn{this, "Worn"};
};

}  // namespace game
