#include "world/handlers/Handlers.h"

// Card draws, the limited one too.
namespace game::world {

void AddDraws(Handlers& handlers) {}

}  // namespace game::world
