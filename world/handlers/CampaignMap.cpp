#include "world/handlers/campaign_map/CampaignMapHandlers.h"

namespace game::world {

// The campaign map, exploration and daily errands.
void AddCampaignMap(Handlers& handlers) {
  AddRuns(handlers);
  AddErrands(handlers);
  AddExplorations(handlers);
}

}  // namespace game::world
