#pragma once
#include <string>

#include "net/messages/Login.pb.h"
#include "world/Realm.h"

namespace game::world {

/// Notes an order for a row of a table. `deliver` runs when it has been paid.
ProtocolBuf::Resgetpayorder_Pb PlaceOrder(const std::string& table, int id, Hooks::Step deliver,
                                          Visit& visit);

/// The payment service reports that an order has been paid: the player gets what he bought, and the
/// client hears of it by chat and with the next reply.
void PayOrder(Realm& realm, const std::string& order);

}  // namespace game::world
