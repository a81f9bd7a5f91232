#include "world/handlers/country_war/CountryWarHandlers.h"

// The country war: its lobby and its live lane battle.
namespace game::world {

void AddCountryWar(Handlers& handlers) {
  AddWarLobby(handlers);
  AddLiveWar(handlers);
}

}  // namespace game::world
