#include "world/handlers/Handlers.h"

// The campaign in its three tiers, biographies and the tower.
namespace game::world {

void AddCampaign(Handlers& handlers) {}

}  // namespace game::world
