#pragma once
#include "net/messages/Classes.h"  // `class X;` for every message, written by the build

namespace game {

/// Message classes go by their bare names here. Files that read or fill one include the header of
/// its feature ("net/messages/Guild.pb.h"); those are large, so headers stay with this one. Where a
/// class of the client has the same name, the message is said in full: `ProtocolBuf::Part`.
using namespace ProtocolBuf;

}  // namespace game
