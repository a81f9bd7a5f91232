#pragma once
// Written by the build: `class X;` for every message, and the constants of "net/MessageId.h".
#include "net/messages/Classes.h"
#include "net/messages/ProtocolDef.h"
#include "net/messages/StateWarProtocolDef.h"

namespace game {

/// Message classes go by their bare names here. Files that read or fill one include the header of
/// its feature ("net/messages/Guild.pb.h"); those are large, so headers stay with this one. Where a
/// class of the client has the same name, the message is said in full: `ProtocolBuf::Part`.
using namespace ProtocolBuf;

/// The messages by name, as assets/Protocol.xml and assets/StateWarProtocol.xml list them.
namespace Msg = ProtocolBuf::ProtocolDef;
namespace WarMsg = PBCountry::StateWarProtocolDef;

}  // namespace game
