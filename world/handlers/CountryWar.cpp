#include "world/handlers/country_war/CountryWarHandlers.h"

// The country war: its lobby and its live lane battle.
namespace game::world {

void AddCountryWar(Handlers& handlers) {
  AddWarLobby(handlers);
  AddFeatRaffle(handlers);
  AddLiveWar(handlers);
}

}  // namespace game::world
