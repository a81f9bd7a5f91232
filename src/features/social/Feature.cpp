// Chat, mail, friends and leaderboards.
#include "login/enter/Feature.h"

#include "app/session/Session.h"
#include "features/social/LogicChat.h"
#include "ui/common/WayOut.h"

namespace game {

void AddSocialFeature(const Feature& feature) {
  feature.entrance.Set(EnterStep::Chat, [] { GetLogic<LogicChat>().GetChatServer(); });
  Service<WayOut>().closeChatReconnect = [] {
    if (auto* chat = Alive<LogicChat>()) chat->CloseReconnect();
  };
}

}  // namespace game
