#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/RealmTest.h"
#include "world/handlers/guild/GuildHandlers.h"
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

  /// Passes to an hour of a later day, as a player who stays at the table.
  void PassTo(int day, int hour) {
    SetClock(kNoon + day * kDay + (hour - 12) * kHour);
    CatchUp(leader);
    for (const auto& beat : realm->hooks.beats) beat(leader);
  }
  int WarResult() { return std::as_const(leader.role.notes).Number("guild/war/result"); }
  std::string Enemy(int place) {
    return TextParts::Entries(leader.role.notes.Text("guild/war/theirs")).at(size_t(place)).Text(0);
  }
  int Attack(const std::string& uid) {
    const int general = MembersOf(leader, kCampaignLineUp).front();
    return Send(Msg::ReqUwarStartwar, engine::Format("id: '{0}' atk_id: {1}", uid, general));
  }
  int Win(const std::string& uid) {
    return Send(Msg::ReqUwarEndwar, "id: '" + uid + "' endwar_pb {star: '3'}");
  }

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

TEST_F(WorldGuildTest, TheLogOfADayIsInOrder) {
  PassTo(0, 20);
  EXPECT_EQ(Send(Msg::Reqdodonate, "type: 1"), NoReport);
  PassTo(1, 10);
  const auto& log = leader.role.game.Read(Msg::Reqpage_Pb).unionlog();
  EXPECT_TRUE(std::ranges::is_sorted(log, std::greater(), &Unionlog::action_time));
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
  EXPECT_EQ(PackedAttachments(MailsOf(leader).front()), "27:701:10");
}

TEST_F(WorldGuildTest, BidsLeaveTheSaveWithTheirLots) {
  constexpr int kListed = 100;
  for (int lot = 0; lot < kListed; ++lot) {
    PutUpLots({{ItemType::Coin, 0, 1}}, leader);
    Send(Msg::Requnionauction_Pb);
    Wait(5 * kMinute);
  }
  Send(Msg::Requnionauction_Pb);
  EXPECT_EQ(std::ranges::count_if(
                leader.role.notes.texts,
                [](const auto& note) { return note.first.starts_with("member/bids/"); }),
            kListed);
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
  EXPECT_EQ(leader.role.game.Read(Msg::Requnionauction_Pb).auctions_size(), 4 + 3);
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

TEST_F(WorldGuildTest, AWarIsSettledAtTenWithTheAttacksThatWereMade) {
  const auto mails = [&] {
    return std::ranges::count(MailsOf(leader), "军团战奖励", &Mail::subject);
  };
  EXPECT_EQ(Send(Msg::ReqUwarSignup), NoReport);
  EXPECT_EQ(Attack(Enemy(0)), NoReport);
  EXPECT_EQ(Win(Enemy(0)), NoReport);
  PassTo(0, 21);
  EXPECT_EQ(std::pair(WarResult(), mails()), std::pair(0, 0L));
  PassTo(0, 22);
  EXPECT_NE(WarResult(), 0);
  EXPECT_EQ(mails(), 1);
  EXPECT_EQ(Attack(Enemy(0)), 2629);
  EXPECT_EQ(Send(Msg::ReqUwarSignup), 2629);

  // An attack that ten o'clock and midnight overtake still counts, and the war waits for it, though
  // the page under the fight asks for the state.
  PassTo(1, 21);
  EXPECT_EQ(Send(Msg::ReqUwarSignup), NoReport);
  EXPECT_EQ(Attack(Enemy(0)), NoReport);
  for (const auto& [day, hour] : {std::pair(1, 22), {2, 0}}) {
    PassTo(day, hour);
    EXPECT_EQ(Send(Msg::ReqUwarEntryinfo), NoReport);
    EXPECT_EQ(WarResult(), 0);
  }
  EXPECT_EQ(Win(Enemy(0)), NoReport);
  EXPECT_NE(WarResult(), 0);
  EXPECT_EQ(mails(), 2);

  // A login proves that an attack was given up. As many points on both sides are no defeat.
  PassTo(3, 21);
  EXPECT_EQ(Send(Msg::ReqUwarSignup), NoReport);
  leader.role.notes.Text("guild/war/own") = leader.role.notes.Text("guild/war/theirs");
  EXPECT_EQ(Attack(Enemy(0)), NoReport);
  for (const auto& login : realm->hooks.logins) login(leader);
  PassTo(3, 22);
  EXPECT_EQ(WarResult(), 3);
}

TEST_F(WorldGuildTest, WhoMeetsTheConditionJoinsAndWhoWasThrownOutStaysAway) {
  const auto waiting = [&] { return leader.role.game.Read(Msg::Requnionapply_Pb).unionapply(); };
  ASSERT_EQ(waiting().size(), 1);
  const std::string uid = waiting()[0].uid();
  EXPECT_EQ(Send(Msg::Reqchangechecktype, "type: 3 need_score: 0"), NoReport);
  EXPECT_TRUE(OwnGuild(leader)->Mate(uid));
  EXPECT_TRUE(waiting().empty());
  EXPECT_EQ(Send(Msg::Reqfiremem, "id: '" + uid + "'"), NoReport);
  PassTo(1, 12);
  EXPECT_FALSE(OwnGuild(leader)->Mate(uid));
  EXPECT_EQ(OwnGuild(leader)->Size(), 12);
}

TEST_F(WorldGuildTest, TheSalaryThatHeLeavesLyingComesByMail) {
  const auto mailed = [&](int day) {
    PassTo(day, 12);
    std::string lines;
    for (const Mail& mail : MailsOf(leader)) {
      const size_t at = mail.text.find("军饷：");
      if (at != mail.text.npos) lines += mail.text.substr(at, mail.text.find("、", at) - at);
    }
    return lines;
  };
  const std::string salary = mailed(1);
  EXPECT_TRUE(leader.Main().union_hints()) << "the next one waits";
  const int before = leader.Has(ItemType::Coin);
  EXPECT_EQ(Send(Msg::Reqgetsalaries), NoReport);
  EXPECT_EQ(salary, engine::Format("军饷：铜钱×{0}", leader.Has(ItemType::Coin) - before));
  EXPECT_EQ(mailed(4), salary) << "he had claimed that of his last day";
  LeaveGuild(leader);
  EXPECT_EQ(mailed(5), salary);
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
