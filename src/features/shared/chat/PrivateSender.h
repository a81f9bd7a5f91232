#pragma once
#include <optional>

#include "features/social/model/PrivateTalks.h"
#include "net/chat/ChatLink.h"

namespace game {

/// Sends private lines to a chat server, one at a time. A line joins its talk only when the server
/// has passed it on.
class PrivateSender {
 public:
  PrivateSender(Owner* owner, ChatClient& socket, ChatLink& link, PrivateTalks& talks);

  /// Returns false if the line did not go out.
  bool Send(ChatData line, const std::string& uid);

 private:
  ChatClient& socket;
  PrivateTalks& talks;
  std::optional<ChatData> privateChatDataOnSending;  // not acknowledged yet
};

}  // namespace game
