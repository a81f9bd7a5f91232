#pragma once
#include "engine/objects/Engine.h"
#include "net/chat/ChatClient.h"

namespace game {

/// The chat of the player's zone.
class ChatServer final : public ChatClient {
 public:
  static ChatServer& GetInstance() { return Service<ChatServer>(); }
};

}  // namespace game
