#pragma once
#include "net/messages/Social.pb.h"

namespace game {

/// The body of the requests that name another player.
inline ProtocolBuf::Requserinfo_Pb AboutUser(std::string uid) {
  ProtocolBuf::Requserinfo_Pb body;
  body.set_uid(std::move(uid));
  return body;
}

}  // namespace game
