#include "app/device/Identity.h"

#include "app/start/PlayerPrefsHelper.h"
#include "engine/host/Host.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Saves.h"
#include "engine/text/Numbers.h"

namespace game {

using namespace engine;

namespace {

using Prefs = PlayerPrefsHelper;

/// Returns nothing for what can be no id, so that damage is not taken for one.
std::string IdIn(const std::string& kept) {
  constexpr size_t kLongest = 40;
  const std::string id(Trimmed(kept));
  const auto isPlain = [](char letter) { return letter >= ' ' && letter <= '~' && letter != '|'; };
  return id.size() <= kLongest && std::ranges::all_of(id, isPlain) ? id : "";
}

}  // namespace

std::string PhysicalNetworkInterface::Mac() {
  static std::string file, id;
  const std::string present = Folders::Data() + "/device.txt";
  if (file == present) return id;
  // One of the two may be lost or damaged; older versions kept only the second.
  const auto kept = Files::Exists(present) ? Files::Read(present).value_or("") : "";
  const std::string own = IdIn(kept), copy = IdIn(Prefs::GetString(Prefs::Guest).value_or(""));
  id = own.empty() ? copy : own;
  if (id.empty()) id = CreateMacAddress();
  if (id != own) {
    try {
      if (!kept.empty()) Saves::SetAside(present, "it names no guest");
    } catch (const std::exception&) {
      // Nothing can be written over it either, and the player is told so.
    }
    Saves::Write(present, id);
    Saves::Finish();  // before roles belong to it
  }
  Prefs::SetString(Prefs::Guest, id);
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
