#include "engine/host/Host.h"

#include "engine/base/Log.h"
#include "engine/host/DesktopHost.h"
#include "engine/web/Address.h"

namespace engine {
namespace {

std::unique_ptr<Host>& Current() {
  static std::unique_ptr<Host> host = std::make_unique<DesktopHost>();
  return host;
}

}  // namespace

Host& Host::Get() { return *Current(); }
void Host::Use(std::unique_ptr<Host> host) { Current() = std::move(host); }

bool Host::OpenAddress(const std::string& address) {
  if (!IsWebAddress(address)) {
    Log::Warn("refused to open what is no web address");
    return false;
  }
  return Browse(Sendable(address));
}

}  // namespace engine
