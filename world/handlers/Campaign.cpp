#include "world/handlers/campaign/Campaign.h"

// The campaign in its three tiers, biographies and the tower.
namespace game::world {

void AddCampaign(Handlers& handlers) {
  AddStages(handlers);
  AddFirstClears(handlers);
  AddEliteStages(handlers);
  AddTower(handlers);
}

}  // namespace game::world
