#pragma once
#include "net/messages/Battle.pb.h"
#include "world/Visit.h"

namespace game::world {

/// Returns the general whom a lord sends along to a stage; nothing if he is unknown or has helped
/// today.
std::optional<ProtocolBuf::Generalinfo_Pb> CallHelper(const std::string& uid, Visit& visit);

}  // namespace game::world
