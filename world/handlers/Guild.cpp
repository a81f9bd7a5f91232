#include "world/handlers/Handlers.h"

// Guilds, with their boss, auction, dungeon, studies and war.
namespace game::world {

void AddGuild(Handlers& handlers) {}

}  // namespace game::world
