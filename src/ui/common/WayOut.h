#pragma once
#include <functional>

#include "app/start/USceneMain.h"

namespace game {

/// How the client leaves a session that cannot go on. The floors above, which know the account's
/// platform and the chat, put their own ways here.
struct WayOut {
  std::function<void(bool autoLogin)> logOut = [](bool autoLogin) {
    if (const auto main = USceneMain::Instance()) main->ResetLogin(autoLogin);
  };
  std::function<void()> quit = [] {
    if (const auto main = USceneMain::Instance()) main->QuitGame();
  };
  /// The chat must not connect again behind the player's back.
  std::function<void()> closeChatReconnect = [] {};
};

}  // namespace game
