/*
 * Sends a friend request, or runs a friendly fight whose outcome goes to the server and then onto
 * a result panel.
 */
#include "features/social/LogicFriends.h"

#include "app/text/OutcomeTexts.h"
#include "features/social/friends/PanelFriendFightResult.h"
#include "net/Requests.h"
#include "net/messages/Social.pb.h"

namespace game {
namespace {

constexpr int kDrillGround = 13;

}  // namespace

void LogicFriends::AskFriendship(const std::string& uid) {
  server.Ask(Msg::ReqAddFriends_Pb, OnlyUid(uid), [](const Rescommon_Pb& reply) {
    // With any other outcome the player gets no message from here.
    if (reply.is_ok() == 1) Done(kFriendshipAsked);
  });
}

void LogicFriends::Fight(const std::string& uid, const std::string& name) {
  PlayerData battle(PlayerType::FriendFight, kDrillGround);
  battle.atkFriendUid = uid;
  battle.atkFriendName = name;
  // Holds its own copy of `uid`, as the fight may end long after this method has returned.
  const auto over = [this, uid](bool won) {
    Reqendrelationwar_Pb result;
    result.set_id(uid);
    result.set_is_win(won);
    server.Send(Msg::Reqfriendendwar_Pb, result);
    Open<PanelFriendFightResult>(int(won));
  };
  fight.Start(std::move(battle), {.over = over});
}

}  // namespace game
