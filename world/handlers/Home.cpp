#include "world/handlers/Handlers.h"

// The home scene, the tutorial, the city, goddesses and the handbook.
namespace game::world {

void AddHome(Handlers& handlers) {}

}  // namespace game::world
