#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Offers the chest of skill points for sale.
inline void OfferSkillPoints() {
  constexpr int kChestOfSkillPoints = 242;
  Open(PanelName::PanelShortcutShop, kChestOfSkillPoints, ItemType::Chest, 1);
}

}  // namespace game
