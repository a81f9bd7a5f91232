#pragma once
#include "engine/widgets/text/Label.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/items/RefiningStars.h"
#include "ui/lists/Row.h"

namespace game {

/// One record in the grid of the warehouse.
class PropCell final : public Row {
 public:
  void Show(const PropRecord& shown, bool isChosen);
  void SetChosen(bool value) { mark->SetActive(value); }

  PropRecord record;  // that it shows; the bag may have changed since

 private:
  Part<Sprite> icon{this, "Icon"};
  Part<Label> count{this, "Nums"};
  Part<Object> mark{this, "IsSells"};
  RefiningStars stars{this, "star"};
};

}  // namespace game
