/*
 * Keeps at most one private line in flight. Send stores the line once the socket has taken it; the
 * link's delivered signal moves it into the talks, and a refusal or a closed connection drops it.
 */
#include "features/shared/chat/PrivateSender.h"

#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kPartnerIsAway{4069};

}  // namespace

PrivateSender::PrivateSender(Owner* owner, ChatClient& socket, ChatLink& link, PrivateTalks& talks)
    : socket(socket), talks(talks) {
  // A line that is never acknowledged would hold up all later ones.
  owner->On(socket.onConnectClose, [this] { privateChatDataOnSending.reset(); });
  owner->On(link.onRefused, [this] { privateChatDataOnSending.reset(); });
  owner->On(link.onPrivateDelivered, [this] {
    // The slot is emptied before the line joins its talk, so a repeated signal adds nothing.
    if (const auto sent = std::exchange(privateChatDataOnSending, {}))
      this->talks.AddPrivate(*sent);
  });
  owner->On(link.onPrivateRefused, [this] {
    if (std::exchange(privateChatDataOnSending, {})) Warn(kPartnerIsAway);
  });
}

bool PrivateSender::Send(ChatData line, const std::string& uid) {
  // The uid is joined to the payload with "|", and one that PlainLine would alter is turned down.
  if (privateChatDataOnSending || PlainLine(uid) != uid) return false;
  if (!socket.SendPackage(ChatClient::ProtocolDef::REQ_PRIVATE, uid + '|' + line.Payload())) {
    return false;
  }
  talks.TakeProfile(line);
  line.target = uid;
  privateChatDataOnSending = std::move(line);
  return true;
}

}  // namespace game
