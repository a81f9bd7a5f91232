// The state war: the countries' map of cities, on a server of its own.
#include "world/handlers/state_war/StateWarHandlers.h"

namespace game::world {

/// The game server's share.
void AddStateWar(Handlers& handlers) {
  AddExploitShop(handlers);
  AddFeatRaffle(handlers);
  handlers.OnNewDay(CloseWarDay);
  handlers.OnNewDay(RepairCities);
  handlers.OnNewDay(LoseCityAtNight);
}

/// What the war's own server answers.
void AddStateWarServer(Handlers& handlers) {
  AddWarMap(handlers);
  AddCityFights(handlers);
  AddWarSupplies(handlers);
  AddWarCamp(handlers);
  AddJingZhou(handlers);
}

}  // namespace game::world
