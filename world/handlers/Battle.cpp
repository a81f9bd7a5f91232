#include "world/handlers/Handlers.h"

// Line-ups and the fight.
namespace game::world {

void AddBattle(Handlers& handlers) {}

}  // namespace game::world
