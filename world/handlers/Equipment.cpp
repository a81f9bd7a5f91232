#include "world/handlers/Handlers.h"

// A general's details, his equipment, the forge and divine weapons.
namespace game::world {

void AddEquipment(Handlers& handlers) {}

}  // namespace game::world
