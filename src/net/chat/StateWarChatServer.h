#pragma once
#include "engine/objects/Engine.h"
#include "net/chat/ChatClient.h"

namespace game {

/// The chat of the country war, where players of all zones meet.
class StateWarChatServer final : public ChatClient {
 public:
  static StateWarChatServer& GetInstance() { return Service<StateWarChatServer>(); }
};

}  // namespace game
