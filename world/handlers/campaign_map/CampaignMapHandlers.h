#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

void AddErrands(Handlers& handlers);
void AddExplorations(Handlers& handlers);

}  // namespace game::world
