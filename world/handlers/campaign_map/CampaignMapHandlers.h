/*
 * Declares the functions that add this folder's request handlers.
 */
#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

void AddRuns(Handlers& handlers);
void AddErrands(Handlers& handlers);
void AddExplorations(Handlers& handlers);

}  // namespace game::world
