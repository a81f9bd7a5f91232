#pragma once
#include "net/Messages.h"
#include "net/WithId.h"

namespace game {

// The normal and the harder tiers ask for the same things under different numbers.
using PartRequest = RequestId<GameServer, Reqpartchapter_Pb, Respartchapter_Pb>;
using BoxRequest = RequestId<GameServer, Reqchapterreward_Pb, Reschapterreward_Pb>;
using SweepRequest = RequestId<GameServer, Reqcommonraid_Pb, Rescommonraid_Pb>;

template <class Body, class Reply>
ReplyId<GameServer, Reply> ReplyTo(RequestId<GameServer, Body, Reply> request) {
  return ReplyId<GameServer, Reply>(request.replies[0]);
}

}  // namespace game
