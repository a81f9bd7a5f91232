#include "app/device/Identity.h"

#include "engine/host/Host.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Saves.h"

namespace game {

using namespace engine;

std::string PhysicalNetworkInterface::Mac() {
  static std::string file, id;
  const std::string present = Folders::Data() + "/device.txt";
  if (file == present) return id;
  id = Files::Exists(present) ? Files::Read(present).value_or("") : "";
  if (id.empty()) {
    const auto copy = Preferences::GetText("mac");  // older versions kept it only there
    id = copy ? *copy : CreateMacAddress();
    Saves::Write(present, id);
    Saves::Finish();  // before roles belong to it
  }
  Preferences::Set("mac", id);  // one of the two files may be lost
  file = present;
  return id;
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
