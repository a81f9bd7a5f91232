#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

/// He has used so many of an egg from his bag; each pays from today on.
void HatchEggs(int prop, int count, Visit& visit);

void AddEggs(Handlers& handlers);

}  // namespace game::world
