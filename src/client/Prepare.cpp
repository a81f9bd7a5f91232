/*
 * Registers the screens and the session steps, begins the login and returns its hooks, with one
 * more that points local addresses at a world on this machine.
 */
#include "client/Prepare.h"

#include "client/AllScreens.h"
#include "client/SessionSteps.h"
#include "login/LoginScreens.h"
#include "world/Channel.h"

namespace game {
namespace {

void FindServer(std::string& url, std::optional<LocalWorld>& world) {
  constexpr std::string_view kLocal = "://local-world/";
  const size_t place = url.find(kLocal);
  if (place == url.npos) return;
  // The first such address starts the world; later ones find it there and only have their address
  // replaced.
  if (!world) {
    world.emplace().FollowEngine();
    TakePayments(*world);
  }
  url.replace(place, kLocal.size(), "://" + world->Address() + "/");
}

}  // namespace

USceneMain::Hooks PrepareGame(std::optional<LocalWorld>& world) {
  AddScreens(Screens::All());
  AddSessionSteps();
  BeginLogin();
  USceneMain::Hooks hooks = LoginHooks();
  // Keeps a reference to `world`, which must therefore outlive the hooks.
  hooks.setUrl = [&](std::string& url) { FindServer(url, world); };
  return hooks;
}

}  // namespace game
