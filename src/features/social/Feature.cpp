#include "features/social/Screens.h"

#include "app/session/Session.h"
#include "features/social/LogicChat.h"
#include "login/enter/Entrance.h"
#include "ui/common/WayOut.h"

namespace game {

void BeginChat() {
  Entrance::Get().Set(EnterStep::Chat, [] { GetLogic<LogicChat>().GetChatServer(); });
  Service<WayOut>().closeChatReconnect = [] {
    if (auto* chat = Alive<LogicChat>()) chat->CloseReconnect();
  };
}

}  // namespace game
