#include "world/handlers/Handlers.h"

// The country war: its lobby and its live lane battle.
namespace game::world {

void AddCountryWar(Handlers& handlers) {}

}  // namespace game::world
