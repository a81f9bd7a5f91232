#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

void AddErrands(Handlers& handlers);

}  // namespace game::world
