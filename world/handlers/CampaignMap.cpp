#include "world/handlers/Handlers.h"

// The campaign map, exploration and daily errands.
namespace game::world {

void AddCampaignMap(Handlers& handlers) {}

}  // namespace game::world
