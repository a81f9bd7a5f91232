#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

/// Called when he has used so many of an egg from his bag; each pays from today on.
void HatchEggs(int prop, int count, Visit& visit);

/// Returns whether he holds what wins a goddess, or raises one by a star.
bool CanRaiseGoddess(const Visit& visit);

bool IsBannerCard(int record, const Visit& visit);

void AddEggs(Handlers& handlers);
void AddCity(Handlers& handlers);
void AddGoddesses(Handlers& handlers);
void AddHandbook(Handlers& handlers);

}  // namespace game::world
