/*
 * Sends texts to the client's SDKListener object and, on a desktop host, has the world paid before
 * the client hears of success.
 */
#include "world/Channel.h"

#include "engine/base/Log.h"
#include "engine/host/DesktopHost.h"
#include "engine/objects/Object.h"
#include "world/LocalWorld.h"

namespace game {

using namespace engine;

void TellClient(const std::string& message, const std::string& text) {
  const Ref<Object> listener = Object::FindFromRoot("SDKListener");
  listener ? listener->Send(message, text) : Log::Warn("nobody hears the channel's " + message);
}

void TakePayments(LocalWorld& world) {
  auto* desktop = dynamic_cast<DesktopHost*>(&Host::Get());
  if (!desktop) return;
  // The world is held by reference, so it must outlive this cashier.
  desktop->cashier = [&world](const Host::PayTexts& texts) {
    world.Pay(texts);
    TellClient("OnPaySuccess", texts[2]);  // the order
  };
}

}  // namespace game
