#pragma once
#include "engine/objects/Engine.h"
#include "net/ProtocolClient.h"

namespace game {

/// The country-war server, where players of all zones meet. The game server hands out its address.
/// It goes on through a re-login.
class StateWarServer final : public ProtocolClient {
 public:
  StateWarServer() : ProtocolClient("StateWarServer", "StateWarProtocol") {}
  static StateWarServer& GetInstance() { return Service<StateWarServer>(); }
};

}  // namespace game
