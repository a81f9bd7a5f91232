#pragma once
#include <optional>

#include "net/LogicBase.h"
#include "net/chat/ChatLink.h"
#include "net/chat/ChatServer.h"

// TODO(social): channels, cool-downs, unread counts and the blacklist.
namespace game {

/// The player's chat with his zone: in it from the login to the logout.
class LogicChat final : public LogicBase {
 public:
  LogicChat();

  /// Enters the chat, and from then on comes back to it by itself.
  void GetChatServer() { link.GetChatServer(); }
  void CloseReconnect() { link.CloseReconnect(); }
  bool IsValidated() const { return link.IsValidated(); }

 protected:
  void Paused(bool paused) override;

 private:
  ChatLink link;
  std::optional<double> backTime;  // when the client went to the background
};

}  // namespace game
