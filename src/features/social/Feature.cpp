// Chat, mail, friends and leaderboards.
#include "ui/Feature.h"

#include "app/session/Session.h"
#include "features/guild/LogicArmGroup.h"
#include "features/social/LogicChat.h"
#include "features/social/chat/PanelChat.h"
#include "features/social/chat/PanelUserInfo.h"
#include "features/social/friends/PanelAddHelper.h"
#include "features/social/friends/PanelFriendFightResult.h"
#include "features/social/friends/SceneFriends.h"
#include "features/social/mail/PanelMailRead.h"
#include "features/social/mail/SceneMail.h"
#include "features/social/ranks/RankCards.h"
#include "features/social/ranks/SceneRank.h"
#include "ui/common/WayOut.h"

namespace game {

void AddSocialFeature(const Feature& feature) {
  feature.types.Add<WrapBoxManager>("WrapBox");
  feature.screens.Add<PanelChat, PanelUserInfo>();
  feature.screens.Add<SceneFriends, PanelAddHelper, PanelFriendFightResult>();
  feature.screens.Add<SceneMail, PanelMailRead>();
  feature.screens.Add<SceneRank, PanelRankUserInfo, PanelRankUnionInfo>();
  feature.entrance.Set(EnterStep::Chat, [] {
    GetLogic<LogicArmGroup>();  // it hears the guild's lines and opens its red gifts
    GetLogic<LogicChat>().GetChatServer();
  });
  Service<WayOut>().closeChatReconnect = [] {
    if (auto* chat = Alive<LogicChat>()) chat->CloseReconnect();
  };
}

}  // namespace game
