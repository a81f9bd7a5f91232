#pragma once
#include "engine/objects/Engine.h"
#include "net/ProtocolClient.h"

namespace game {

/// The game server of the chosen zone. A re-login begins anew with it.
class GameServer final : public ProtocolClient {
 public:
  GameServer() : ProtocolClient("GameServer", "Protocol") {}
  static GameServer& GetInstance() { return Service<GameServer>(); }
};

}  // namespace game
