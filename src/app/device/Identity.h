#pragma once
#include <string>

namespace game {

/// Who this device is to the game's servers.
class PhysicalNetworkInterface {
 public:
  /// A made-up id that the installation keeps: the account name of a guest.
  static std::string Mac();
  /// The last IPv4 address that the system lists, or "".
  static std::string GetIP4();

 private:
  static std::string CreateMacAddress();
};

/// The device's own id, for reports to advertising networks; "" if it tells no id.
class MobileID {
 public:
  static std::string GetId();
};

}  // namespace game
