#include "engine/host/DesktopHost.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <gio/gio.h>
#include <ifaddrs.h>

#include "engine/base/Log.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Numbers.h"

namespace engine {
namespace {

constexpr double kDay = 86400;

// The interface through which the machine reaches the web: the one with a route to anywhere.
std::string InterfaceToTheWeb() {
  std::ifstream routes("/proc/net/route");
  std::string line;
  while (std::getline(routes, line)) {
    std::istringstream fields(line);
    std::string name, target;
    if (fields >> name >> target && target == "00000000") return name;
  }
  return "";
}

}  // namespace

std::string DesktopHost::PackageId() const { return "io.three-kingdoms.client"; }
std::string DesktopHost::PackageVersion() const { return "1.0.0"; }
std::string DesktopHost::ProductName() const { return "三国"; }

std::string DesktopHost::DeviceId() const {
  // The machine's own id must not leave it; a sum of it with our name says nothing elsewhere.
  std::ifstream file("/etc/machine-id");
  std::string id;
  return file >> id ? Md5(PackageId() + id) : "";
}

std::vector<std::string> DesktopHost::NetworkAddresses() const {
  std::vector<std::string> found;
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return found;
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET) continue;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
    found.emplace_back(text);
  }
  freeifaddrs(all);
  return found;
}

bool DesktopHost::IsOnMobileNetwork() const {
  std::ifstream facts("/sys/class/net/" + InterfaceToTheWeb() + "/uevent");
  std::string line;
  while (std::getline(facts, line)) {
    if (line == "DEVTYPE=wwan") return true;
  }
  return false;
}

void DesktopHost::CopyText(const std::string& text) {
  if (SDL_SetClipboardText(text.c_str()) != 0) {
    Log::Warn(std::string("the clipboard takes nothing: ") + SDL_GetError());
  }
}

void DesktopHost::KeepScreenAwake() { SDL_DisableScreenSaver(); }

void DesktopHost::Register(const Alarm& alarm) {
  const auto show = [this, alarm] { Notify(alarm.title, alarm.text); };
  alarms[alarm.id] = alarm.repeats ? Every(alarm.seconds, kDay, show, CallClock::Real)
                                   : After(alarm.seconds, show, CallClock::Real);
}

void DesktopHost::Unregister(int alarm) {
  const auto found = alarms.find(alarm);
  if (found == alarms.end()) return;
  found->second.Cancel();
  alarms.erase(found);
}

void DesktopHost::CancelAllAlarms() {
  for (auto& [id, call] : alarms) call.Cancel();
  alarms.clear();
}

void DesktopHost::Pay(const PayTexts& texts) {
  if (cashier) return cashier(texts);
  Log::Warn("there is no payment service for the order " + texts[2]);
}

bool DesktopHost::Browse(const std::string& address) {
  // SDL starts the desktop's own opener directly, without a shell in between. It says nothing when
  // there is none.
  const std::unique_ptr<char, void (*)(void*)> opener(g_find_program_in_path("xdg-open"), g_free);
  if (!opener) {
    Log::Warn("no browser can be opened: there is no xdg-open");
    return false;
  }
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warn(std::string("no browser can be opened: ") + SDL_GetError());
  return false;
}

void DesktopHost::Notify(const std::string& title, const std::string& text) {
  static GDBusConnection* const bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr);
  if (!bus) return Log::Warn("this desktop shows no notifications");
  char* plain = g_markup_escape_text(text.c_str(), gssize(text.size()));
  g_dbus_connection_call(bus, "org.freedesktop.Notifications", "/org/freedesktop/Notifications",
                         "org.freedesktop.Notifications", "Notify",
                         g_variant_new("(susssasa{sv}i)", ProductName().c_str(), 0u, "",
                                       title.c_str(), plain, nullptr, nullptr, -1),
                         nullptr, G_DBUS_CALL_FLAGS_NONE, -1, nullptr, nullptr, nullptr);
  g_free(plain);
}

}  // namespace engine
