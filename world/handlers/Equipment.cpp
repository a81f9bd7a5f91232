#include "world/handlers/equipment/EquipmentHandlers.h"

namespace game::world {

// A general's details, his equipment, the forge and divine weapons.
void AddEquipment(Handlers& handlers) {
  AddOwnGrowth(handlers);
  AddStones(handlers);
  AddPieces(handlers);
  AddPieceShop(handlers);
  AddForge(handlers);
  AddDivineWeapons(handlers);
}

}  // namespace game::world
