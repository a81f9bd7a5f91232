#include "world/handlers/Handlers.h"

// The state war: the countries' map of cities, on a server of its own.
namespace game::world {

void AddStateWar(Handlers& handlers) {}

/// What the war's own server answers.
void AddStateWarServer(Handlers& handlers) {}

}  // namespace game::world
