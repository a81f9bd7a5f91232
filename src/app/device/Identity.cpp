#include "app/device/Identity.h"

#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Preferences.h"

namespace game {

using namespace engine;

std::string PhysicalNetworkInterface::Mac() {
  if (const auto kept = Preferences::GetText("mac")) return *kept;
  const std::string made = CreateMacAddress();
  Preferences::Set("mac", made);
  return made;
}

std::string PhysicalNetworkInterface::CreateMacAddress() {
  const double now = Time().DeviceTime();
  const double localMilliseconds = std::ceil((now + Time().ZoneOffset(now)) * 1000);
  return std::to_string(int(Random().Float() * 100000)) +
         std::to_string(int64_t(localMilliseconds));
}

std::string PhysicalNetworkInterface::GetIP4() {
  const auto addresses = Host::Get().NetworkAddresses();
  return addresses.empty() ? "" : addresses.back();
}

std::string MobileID::GetId() { return Host::Get().DeviceId(); }

}  // namespace game
