#pragma once
// The bodies of the requests that several card screens send.
#include "net/Messages.h"
#include "net/messages/Cards.pb.h"

namespace game {

/// Asks for a card's equipment, skills and stones.
inline Reqgetgeneral_Pb DetailsRequest(int record) {
  Reqgetgeneral_Pb request;
  request.set_id(record);
  return request;
}

/// Asks for a card's values in battle.
inline Reqgetgeneralinfo_Pb StatsRequest(int record) {
  Reqgetgeneralinfo_Pb request;
  request.set_id(record);
  return request;
}

}  // namespace game
