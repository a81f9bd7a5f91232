#pragma once
#include <vector>

#include "world/handlers/Handlers.h"

// Changing the line-ups that the world keeps. Both return false, and change nothing, if they
// refuse.
namespace game::world {

/// Takes one to five of his cards, each of another general; else refuses with the reason.
bool SetLineUp(int lineUp, std::vector<int> records, Visit& visit);
/// Takes one of its members.
bool SetLeader(int lineUp, int record, Visit& visit);

void AddLineUps(Handlers& handlers);

}  // namespace game::world
