#pragma once
#include <string>

#include "world/Realm.h"

namespace game::world {

/// The payment service reports that an order has been paid: the player gets what he bought, and the
/// client hears of it by chat and with the next reply.
void PayOrder(Realm& realm, const std::string& order);

}  // namespace game::world
