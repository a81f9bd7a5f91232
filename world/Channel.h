#pragma once
#include <string>

namespace game {

class LocalWorld;

/// Stands in for the login and payment service of a channel, which on a phone comes with the host.
/// It speaks to the client by the names of an object and a message, with one text.
void TellClient(const std::string& message, const std::string& text = {});

/// Payments of the running client go to this world from now on.
void TakePayments(LocalWorld& world);

}  // namespace game
