// The arena, the ladder, the world boss and escorts.
#include "world/handlers/pvp/PvpHandlers.h"

namespace game::world {

void AddPvp(Handlers& handlers) {
  AddArena(handlers);
  AddLadder(handlers);
  AddHonorShop(handlers);
  AddWorldBoss(handlers);
  AddEscort(handlers);
  AddEscortRanking(handlers);
  AddRobberies(handlers);
}

}  // namespace game::world
