#pragma once
#include "net/Messages.h"

namespace game {

/// A request whose only field is an id: `WithId<Reqstageinfo_Pb>(10203)`.
template <class Request>
Request WithId(int id) {
  Request request;
  request.set_id(id);
  return request;
}

/// The same with a count, or the stars of a box.
template <class Request>
Request WithId(int id, int num) {
  Request request = WithId<Request>(id);
  request.set_num(num);
  return request;
}

// The normal and the harder tiers ask for the same things under different numbers.
using PartRequest = RequestId<GameServer, Reqpartchapter_Pb, Respartchapter_Pb>;
using BoxRequest = RequestId<GameServer, Reqchapterreward_Pb, Reschapterreward_Pb>;
using SweepRequest = RequestId<GameServer, Reqcommonraid_Pb, Rescommonraid_Pb>;

template <class Body, class Reply>
ReplyId<GameServer, Reply> ReplyTo(RequestId<GameServer, Body, Reply> request) {
  return ReplyId<GameServer, Reply>(request.replies[0]);
}

}  // namespace game
