#include <google/protobuf/text_format.h>

#include "net/messages/Cards.pb.h"
#include "net/messages/Social.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

class WorldSocialTest : public RealmTest {
 protected:
  /// Returns the number of the refusal's text, or 0.
  template <class Body, class... Replies>
  int Send(RequestId<GameServer, Body, Replies...> request, const std::string& text) {
    Body body;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &body));
    realm->roles.Save(player.role);
    Visit visit(*realm, player.role);
    handlers->Run(request, &body, visit);
    answer = visit.replies.empty() ? "" : visit.replies.front().second;
    if (visit.refused) player.role.Undo();
    return visit.refused.value_or(NoReport);
  }

  Visit player = Begin();
  std::string answer;  // to the last request
};

TEST_F(WorldSocialTest, AnAttachmentIsGivenOnce) {
  const int coins = player.Has(ItemType::Coin), gold = player.Has(ItemType::Gold);
  EXPECT_EQ(Send(Msg::Reqdelmail_Pb, "id: 1"), 2505);
  EXPECT_EQ(Send(Msg::Reqgetaffix_Pb, "id: 1 pos: 3"), HadAlready);
  EXPECT_EQ(Send(Msg::Reqgetaffix_Pb, "id: 1 pos: 1"), NoReport);
  EXPECT_EQ(player.Has(ItemType::Coin), coins);
  EXPECT_EQ(Send(Msg::Reqgetaffix_Pb, "id: 1 pos: 99"), NoReport);
  EXPECT_EQ(Send(Msg::Reqgetaffix_Pb, "id: 1 pos: 99"), HadAlready);
  EXPECT_EQ(Send(Msg::Reqgetaffix_Pb, "id: 2 pos: 99"), 2504);
  EXPECT_EQ(player.Has(ItemType::Coin), coins + 5000);
  EXPECT_EQ(player.Has(ItemType::Gold), gold + 100);
  EXPECT_EQ(Send(Msg::Reqdelmail_Pb, "id: 0"), NoReport);
  EXPECT_TRUE(MailsOf(player).empty());
}

TEST_F(WorldSocialTest, AFullBagBringsOneMail) {
  const auto logIn = [this] {
    for (const auto& step : realm->hooks.logins) step(player);
    return MailsOf(player).size();
  };
  EXPECT_EQ(logIn(), 1u);
  player.Give({ItemType::Card, 90003, player.Has(ItemType::CardLibCapacity)});
  EXPECT_EQ(logIn(), 2u);
  EXPECT_EQ(logIn(), 2u);
  EXPECT_EQ(player.Main().new_mail(), 2);
}

TEST_F(WorldSocialTest, WhatIsSaidIsDatedByThePlayersClock) {
  player.role.notes.Number(kSecondsAhead) = 5 * kDay;
  for (const auto& step : realm->hooks.logins) step(player);
  for (const auto& said : realm->chat.Heard(player.role.uid)) EXPECT_EQ(said.time, player.Now());
}

TEST_F(WorldSocialTest, AnotherAccountOfThisMachineIsNotHeard) {
  Visit other = Begin("s4");
  for (Visit* one : {&player, &other}) {
    for (const auto& step : realm->hooks.logins) step(*one);
    realm->chat.SayOnChannel("0", one->role.uid, "有人吗");
  }
  for (const Visit* one : {&player, &other}) {
    const auto heard = realm->chat.Heard(one->role.uid);
    EXPECT_EQ(heard.size(), 3u) << "two greetings and his own line";
    EXPECT_EQ(heard.back().uid, one->role.uid);
  }
}

TEST_F(WorldSocialTest, FriendsAndGiftsHaveTheirLimits) {
  const auto lord = [](int number) { return "id: '" + std::to_string(9001 + number) + "'"; };
  EXPECT_EQ(Send(Msg::ReqReceiveGift_Pb, lord(0)), CannotBeDone);
  for (int i = 0; i < 25; ++i) EXPECT_EQ(Send(Msg::ReqAddFriends_Pb, lord(i)), NoReport);
  EXPECT_EQ(Send(Msg::ReqAddFriends_Pb, lord(0)), 2502);
  EXPECT_EQ(Send(Msg::ReqAddFriends_Pb, lord(25)), 2503);
  const int points = player.Has(ItemType::Friendship);
  for (int i = 0; i < 20; ++i) EXPECT_EQ(Send(Msg::ReqReceiveGift_Pb, lord(i)), NoReport);
  EXPECT_EQ(Send(Msg::ReqReceiveGift_Pb, lord(0)), HadAlready);
  EXPECT_EQ(Send(Msg::ReqReceiveGift_Pb, lord(20)), NoAttemptsLeft);
  EXPECT_EQ(player.Has(ItemType::Friendship), points + 200);
  EXPECT_EQ(Send(Msg::Reqfriendendwar_Pb, lord(0) + " is_win: 1"), CannotBeDone);
}

TEST_F(WorldSocialTest, StrongerCardsRiseAmongTheSameLords) {
  const auto board = [this] {
    Send(Msg::ReqGetRank, "page: 1 num: 100 type: 2");
    ProtocolBuf::Resgetrank_Pb reply;
    EXPECT_TRUE(reply.ParseFromString(answer));
    std::vector<std::string> lords;
    for (const auto& place : reply.ranklist()) {
      if (place.uid() != player.role.uid) lords.push_back(place.name());
    }
    return std::pair(reply.self_rank(), lords);
  };
  const auto before = board();
  for (const int record : MembersOf(player, kCampaignLineUp)) {
    ProtocolBuf::Gbagitem raised;
    raised.set_id(record);
    raised.set_lv(20);
    player.ChangeCard(raised);
  }
  const auto after = board();
  EXPECT_LT(after.first, before.first);
  EXPECT_EQ(after.second, before.second);
  EXPECT_EQ(after.second.size(), 60u);
}

}  // namespace
}  // namespace game::world
