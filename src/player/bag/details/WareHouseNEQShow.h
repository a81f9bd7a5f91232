#pragma once
#include "cards/model/equipment/CardNEquipModel.h"
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// All there is to say of a piece of equipment in the bag, in one text that scrolls.
class WareHouseNEQShow final : public Row {
 public:
  void InitData(const NEQModel& equipment);

 private:
  Part<Label> labelShow{this, "View/Label"};
};

}  // namespace game
