#pragma once
#include "net/messages/Common.pb.h"
#include "world/handlers/Handlers.h"

namespace game::world {

inline constexpr Report kNoWarNow{2804};

/// The power with which the player is listed.
int WarScoreOf(const Visit& visit);
Rescommon_Pb GrantedInWar();

/// Support, roster, standings, history and the sign-up.
void AddWarLobby(Handlers& handlers);
/// Entering a war, fighting and buying in it, and its course second by second.
void AddLiveWar(Handlers& handlers);

}  // namespace game::world
