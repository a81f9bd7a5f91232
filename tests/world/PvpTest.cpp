#include <gmock/gmock.h>

#include "app/text/TextParts.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Home.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

class PvpTest : public RealmTest {
 protected:
  /// Returns the reply; an empty one after a refusal, which `refusal` then holds.
  template <class Body, class Reply>
  Reply Ask(RequestId<GameServer, Body, Reply> request, const Message* body = nullptr) {
    Visit asking(*realm, visit.role);
    visit.role.Commit();
    handlers->Run(request, body, asking);
    refusal = asking.refused.value_or(NoReport);
    Reply reply;
    if (asking.refused) {
      visit.role.Undo();
    } else {
      EXPECT_TRUE(reply.ParseFromString(asking.replies.back().second));
    }
    return reply;
  }

  template <class Request>
  static Request Result(const std::string& uid, bool won) {
    Request end;
    end.set_id(uid);
    end.mutable_endwar_pb()->set_star(won ? "3" : "0");
    return end;
  }

  Resmultsportsendwar_Pb FightOnLadder(bool won) {
    Reqonlyuid_Pb rival;
    rival.set_id(TextParts(Ask(Msg::Reqmultgetcanatk).can_atk(), ':').Text(0));
    Ask(Msg::Reqmultsportstartwar, &rival);
    const auto end = Result<Reqendsports_Pb>(rival.id(), won);
    return Ask(Msg::Reqmultsportendwar, &end);
  }

  Visit visit = Begin("s2");
  int refusal = 0;
};

TEST_F(PvpTest, AnArenaFightNeedsGeneralsAndCountsOnce) {
  Reqstartsports_Pb start;
  start.set_id(Ask(Msg::Reqsportsinfo_Pb).rlist(0).uid());
  Ask(Msg::Reqstartsports_Pb, &start);
  EXPECT_EQ(refusal, 2702);
  start.add_atk_id(MembersOf(visit, kCampaignLineUp).front());
  Ask(Msg::Reqstartsports_Pb, &start);
  const auto end = Result<Reqendsports_Pb>(start.id(), true);
  EXPECT_EQ(Ask(Msg::Reqendsports_Pb, &end).rank(), 13);
  Ask(Msg::Reqendsports_Pb, &end);
  EXPECT_EQ(refusal, 2701);
  EXPECT_EQ(Ask(Msg::Reqsportsinfo_Pb).atk_num(), 1);

  std::string& order = visit.role.notes.Text("arena/order");
  order.replace(order.find(visit.role.uid), visit.role.uid.size(), "10777");
  EXPECT_EQ(Ask(Msg::Reqsportsinfo_Pb).rank(), 13) << "his file was renamed since";
}

TEST_F(PvpTest, EachNightIsPaidAlsoWithoutAFight) {
  const auto city = [&] { return visit.role.game.Read(Msg::Reqgetusercityinfo); };
  const auto before = city();
  SetClock(kNoon + 3 * kDay);
  CatchUp(visit);
  const std::vector<Mail> mails = MailsOf(visit);
  const auto missed = std::ranges::find(mails, "未领取的奖励", &Mail::subject);
  ASSERT_NE(missed, mails.end());
  EXPECT_THAT(missed->text, testing::HasSubstr("<br>竞技场：元宝×140、"));  // of two nights
  EXPECT_THAT(missed->text, testing::HasSubstr("<br>王者之路："));
  EXPECT_EQ(Ask(Msg::Reqsportsinfo_Pb).have_reward(), 1);
  EXPECT_EQ(Ask(Msg::Reqgetmultsports).have_reward(), 1);

  EXPECT_EQ(std::pair(city().lv(), city().exp()), std::pair(before.lv(), before.exp() + 300));
  SetClock(kNoon + 4 * kDay);
  CatchUp(visit);
  std::vector<Mail> stars = MailsOf(visit);
  std::erase_if(stars, [](const Mail& mail) { return mail.subject != "星榜奖励"; });
  ASSERT_EQ(stars.size(), 2u);
  EXPECT_THAT(stars[0].text, testing::StartsWith("昨日的星榜"));
  EXPECT_THAT(stars[1].text, testing::StartsWith("近3日的星榜"));
  EXPECT_EQ(stars[1].attachments[0].num, stars[0].attachments[0].num * 3);
}

TEST_F(PvpTest, APromotionIsLostByTwoDefeatsOrByTime) {
  FightOnLadder(true);
  EXPECT_EQ(FightOnLadder(true).is_open_up(), 1);
  EXPECT_EQ(FightOnLadder(false).is_up_over(), 0);
  const auto lost = FightOnLadder(false);
  EXPECT_EQ(std::tuple(lost.is_up_over(), lost.new_s_lv(), lost.up_credit()),
            std::tuple(1, 0, -10));

  EXPECT_EQ(FightOnLadder(true).is_open_up(), 1);
  SetClock(kNoon + kHour);
  const auto state = Ask(Msg::Reqgetmultsports);
  EXPECT_EQ(std::tuple(state.up_status(), state.s_lv(), state.credit(), state.atk_num()),
            std::tuple(0, 1, 25, 3));
  EXPECT_EQ(MailsOf(visit).front().text, "晋级赛的时限已过，积分减少10。");
}

TEST_F(PvpTest, ACarriageIsProtectedAfterARobberyAndSafeOnceItHasArrived) {
  Reqonlyuid_Pb owner;
  owner.set_id("9058");
  const int arrival = Ask(Msg::Reqinterceptinfo_Pb, &owner).end_time() + 6 * kMinute;
  Reqstartintercept_Pb start;
  start.set_id(owner.id());
  start.add_atk_id(MembersOf(visit, kCampaignLineUp).front());
  const auto tryAt = [&](int now) {
    SetClock(now);
    Ask(Msg::Reqclearintercepttime_Pb);
    Ask(Msg::Reqstartintercept_Pb, &start);
    const int answered = refusal;
    const auto end = Result<Reqendintercept_Pb>(owner.id(), true);
    Ask(Msg::Reqendintercept_Pb, &end);
    return answered;
  };
  EXPECT_EQ(tryAt(arrival - 280), 0);
  EXPECT_EQ(tryAt(arrival - 270), 2720);
  EXPECT_EQ(tryAt(arrival - 200), 0);
  EXPECT_EQ(tryAt(arrival - 100), 2719);
  EXPECT_EQ(tryAt(arrival), 2718);
  EXPECT_EQ(Ask(Msg::Reqgetusercarry_Pb).intercept_num(), 2);

  // A fight that outlasts the run leaves the lord's next carriage whole, and pays once.
  SetClock(arrival + 5 * kMinute);
  Ask(Msg::Reqclearintercepttime_Pb);
  Ask(Msg::Reqstartintercept_Pb, &start);
  SetClock(arrival + 8 * kMinute);
  const auto end = Result<Reqendintercept_Pb>(owner.id(), true);
  EXPECT_GT(Ask(Msg::Reqendintercept_Pb, &end).carry_num(), 0);
  EXPECT_EQ(Ask(Msg::Reqinterceptinfo_Pb, &owner).vic_num(), 0);
  Ask(Msg::Reqendintercept_Pb, &end);
  EXPECT_EQ(refusal, 2701);
}

TEST_F(PvpTest, AnUnguardedCarriageLosesATenthAndItsGoodsCountInTheRanking) {
  const int load = Ask(Msg::Reqcarrytask_Pb).carry_num();
  Reqstartcarry_Pb start;
  start.set_use_gold(1);
  start.set_help_uid("0");
  Ask(Msg::Reqstartcarry_Pb, &start);
  SetClock(kNoon + 5 * kMinute);
  EXPECT_EQ(Ask(Msg::Reqcaryyvictim_Pb).vicinfo(0).num(), load / 10);
  EXPECT_EQ(Ask(Msg::Reqendcarry_Pb).add_num(), load - load / 10);
  Ask(Msg::Reqendcarry_Pb);
  EXPECT_EQ(refusal, 2713);
  EXPECT_EQ(Ask(Msg::Reqcarrycurrank_Pb).cur_num(), load - load / 10);
}

}  // namespace

}  // namespace game::world
