#include "world/handlers/Handlers.h"

// The arena, the ladder, the world boss and escorts.
namespace game::world {

void AddPvp(Handlers& handlers) {}

}  // namespace game::world
