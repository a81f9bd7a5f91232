#pragma once

#include "net/messages/Common.pb.h"

namespace game {

/// The rule for the guild's replies that carry no more than a yes: any reply counts, unless it says
/// no. The reason for a refusal comes as a report of its own.
inline bool IsGranted(const ProtocolBuf::Rescommon_Pb& reply) { return reply.is_ok() != 0; }

}  // namespace game
