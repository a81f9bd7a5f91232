#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Guilds.h"

namespace game::world {
namespace {

class WorldGuildTest : public RealmTest {
 protected:
  static constexpr int kPostIsTooLow = 2602;

  int Send(auto request, const std::string& text = "") {
    return RealmTest::Send(leader.role, request, text);
  }

  void Wait(int seconds) { leader.role.notes.Number(kSecondsAhead) += seconds; }

  Visit leader = Begin("s2");
};

TEST_F(WorldGuildTest, TheDeedsOfAPostGoWithIt) {
  EXPECT_EQ(Send(Msg::Reqfiremem, "id: '" + leader.role.uid + "'"), 2610);
  EXPECT_EQ(Send(Msg::Requnionrank_Pb, "id: '9002' rank: 9"), NoReport);
  EXPECT_EQ(Send(Msg::Requnionrank_Pb, "id: '9008' rank: 9"), 2609);
  EXPECT_EQ(Send(Msg::Requniondesc_Pb, "desc: '[ff0000]a'"), 2605);
  EXPECT_EQ(Send(Msg::Requnionrank_Pb, "id: '9008' rank: 10"), NoReport);

  EXPECT_EQ(Send(Msg::Requnionrank_Pb, "id: '9002' rank: 0"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Reqfiremem, "id: '9014'"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Reqagreeapply, "id: '9055'"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Requniondesc_Pb, "desc: 'a'"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Reqchangechecktype, "type: 1"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Reqdounionstudy, "id: 1"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::Reqcallboss, "id: 1"), kPostIsTooLow);
  EXPECT_EQ(Send(Msg::ReqImpeachLeader), 2611);
}

TEST_F(WorldGuildTest, AStudyReachesHisFightsAndNeverPassesTheGuild) {
  const Side before = SideOf(leader);
  EXPECT_EQ(Send(Msg::Reqdouserstudy, "id: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Reqdouserstudy, "id: 1"), NoReport);
  EXPECT_EQ(SideOf(leader).generals[0].atk(), before.generals[0].atk() + 24);
  EXPECT_GT(SideOf(leader).power.score, before.power.score);
  EXPECT_EQ(Send(Msg::Reqdounionstudy, "id: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Reqdouserstudy, "id: 1"), 2625);
  Wait(3 * kMinute);
  EXPECT_EQ(Send(Msg::Reqdouserstudy, "id: 1"), NoReport);
}

TEST_F(WorldGuildTest, OnlyTheHighestBidIsPaid) {
  const int courage = leader.Has(ItemType::UnionJiFen);
  Send(Msg::Requnionauction_Pb);
  EXPECT_EQ(Send(Msg::Requnionbidder_Pb, "id: 1 price: -5"), 2616);
  EXPECT_EQ(Send(Msg::Requnionbidder_Pb, "id: 1 price: 100"), NoReport);
  EXPECT_EQ(Send(Msg::Requnionbidder_Pb, "id: 2 price: 19"), NoReport);
  Wait(5 * kMinute);
  EXPECT_EQ(Send(Msg::Requnionbidder_Pb, "id: 2 price: 150"), 2615);
  Send(Msg::Requnionauctionlog_Pb);
  EXPECT_EQ(leader.Has(ItemType::UnionJiFen), courage - 100);
  EXPECT_EQ(PackedAttachments(MailsOf(leader).front()), "27:701:3");
}

TEST_F(WorldGuildTest, AttemptsAreBoughtUpToALimitAndAFallenBossIsFollowed) {
  const int gold = leader.Has(ItemType::Gold);
  EXPECT_EQ(Send(Msg::Reqendunionboss_Pb, "damage: 5"), CannotBeDone);
  for (int attempt = 0; attempt < 8; ++attempt) {
    EXPECT_EQ(Send(Msg::Reqstartunionboss_Pb, "atk: 1"), NoReport);
    EXPECT_EQ(Send(Msg::Reqendunionboss_Pb, attempt < 3 ? "damage: 2000000000" : "damage: -1"),
              NoReport);
  }
  EXPECT_EQ(Send(Msg::Reqstartunionboss_Pb, "atk: 1"), NoAttemptsLeft);
  EXPECT_EQ(leader.Has(ItemType::Gold), gold - (20 + 40 + 60 + 80 + 100));
  EXPECT_EQ(leader.role.notes.Number("guild/boss"), 2);
  EXPECT_EQ(leader.role.game.Read(Msg::Requnionauction_Pb).auctions_size(), 2 + 3);
}

TEST_F(WorldGuildTest, AStagePaysOnceAndWithTheBonusOfTheEvent) {
  const int coins = leader.Has(ItemType::Coin);
  EXPECT_EQ(Send(Msg::Requnionendwar_Pb, "id: 1"), CannotBeDone);
  EXPECT_EQ(Send(Msg::Requnionstartwar_Pb, "id: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Requnionendwar_Pb, "id: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Requnionendwar_Pb, "id: 1"), CannotBeDone);
  EXPECT_EQ(Send(Msg::Requnionstartwar_Pb, "id: 1"), NoAttemptsLeft);
  EXPECT_EQ(leader.Has(ItemType::Coin), coins + 12000 * 3 / 2);
}

TEST_F(WorldGuildTest, ChangingGuildsBringsNothingTwice) {
  EXPECT_EQ(Send(Msg::Reqgetsalaries), NoReport);
  EXPECT_EQ(Send(Msg::ReqUwarSignup), NoReport);
  Send(Msg::Requnionrank_Pb, "id: '9008' rank: 10");
  EXPECT_EQ(Send(Msg::Reqfiremem, "id: '" + leader.role.uid + "'"), NoReport);
  EXPECT_FALSE(HasGuild(leader));
  EXPECT_EQ(Send(Msg::Reqshopbuy_Pb, "type: 3 id: 2602 num: 1"), 2601);
  EXPECT_EQ(Send(Msg::Reqapplyaddunion, "id: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Reqgetsalaries), HadAlready);
  EXPECT_EQ(Send(Msg::ReqUwarSignup), NoAttemptsLeft);
  EXPECT_EQ(Send(Msg::Requniongetmoney_Pb, "id: 2"), 2628);
}

}  // namespace

}  // namespace game::world
