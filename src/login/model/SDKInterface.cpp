#include "login/model/SDKInterface.h"

#include "app/log/Debugger.h"
#include "app/start/USceneMain.h"
#include "engine/objects/Engine.h"

namespace game {
using namespace engine;

namespace {

struct Adapter {
  std::unique_ptr<SDKInterface> sdk;
};

}  // namespace

SDKInterface& SDKInterface::GetInstance() {
  auto& sdk = Service<Adapter>().sdk;
  if (!sdk) sdk = std::make_unique<SDKInterface>();
  return *sdk;
}

void SDKInterface::Use(std::unique_ptr<SDKInterface> adapter) {
  Service<Adapter>().sdk = std::move(adapter);
}

void SDKInterface::OnLogout() {
  logined = false;
  Debugger::LogAddKey("SDK", "SDKInterface:logined = False");
}

void SDKInterface::ApplicationQuit() {
  Debugger::LogAddKey("SDK", "SDKInterface.ApplicationQuit");
  OnExit();
  if (const auto main = USceneMain::Instance()) main->QuitGame();
}

}  // namespace game
