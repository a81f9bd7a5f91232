#pragma once
#include "cards/model/equipment/CardNEquipModel.h"

namespace game {

/// The place where the tip of a piece was called up. It decides the buttons and how a suit is
/// counted.
enum class EquipPress { Library = 1, Release = 2, Worn = 3, Reward = 4, Enchant = 5 };

/// All that the tip of a piece says, as seen from the general in the detail scene.
struct EquipTipText {
  /// `owned` is null for a piece that is only offered.
  EquipTipText(const NewEquipInfo& row, const NEQModel* owned, EquipPress press);

  std::string head, professions, attributes;
};

}  // namespace game
