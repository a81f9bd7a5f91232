#include "world/handlers/Handlers.h"

// The star mansion and the treasure hunt.
namespace game::world {

void AddStarMansion(Handlers& handlers) {}

}  // namespace game::world
