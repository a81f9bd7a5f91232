#include "world/handlers/Handlers.h"

// Reward hubs, sign-in and achievements.
namespace game::world {

void AddRewards(Handlers& handlers) {}

}  // namespace game::world
