#include "net/Requests.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/GeneralOfMonth.h"
#include "world/rules/Mail.h"
#include "world/rules/Payments.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

class RewardsTest : public RealmTest {
 protected:
  /// Returns whether the request was granted. A refusal is undone, as the server does it.
  bool Grants(int request, Visit& player, const Message* body = nullptr) {
    player.role.Commit();
    Visit visit(*realm, player.role);
    visit.id = request;
    handlers->Run(request, body, visit);
    if (visit.refused) player.role.Undo();
    return !visit.refused;
  }

  /// What his mails say of a source of missed rewards, once so many hours have passed.
  std::string Mailed(int hours, const std::string& source, Visit& visit) {
    SetClock(kNoon + hours * kHour);
    CatchUp(visit);
    Errand::TurnDay(visit);
    std::string lines;
    for (const Mail& mail : MailsOf(visit)) {
      const size_t at = mail.text.find("<br>" + source + "：");
      if (at != mail.text.npos) lines += mail.text.substr(at, mail.text.find("<br>", at + 1) - at);
    }
    return lines;
  }
};

TEST_F(RewardsTest, EachRewardIsGrantedOnceAndOnlyWhenEarned) {
  Visit veteran = Begin("s2");
  Visit newcomer = Begin("s1");
  const auto day5 = OnlyDay(5);
  const auto tier = OnlyId(300), score = OnlyId(30000), achievement = OnlyId(102005);
  ASSERT_TRUE(Grants(Msg::Requsermain_Pb, veteran));
  const std::pair<int, const Message*> claims[] = {{Msg::Reqopen_Pb, &day5},
                                                   {Msg::Requsegolv, &day5},
                                                   {Msg::Reqdogetcountpay_Pb, &tier},
                                                   {Msg::Reqdogetcorpsscore_Pb, &score},
                                                   {Msg::Reqgetreward_Pb, &achievement},
                                                   {Msg::Requsefirstbuygold, nullptr},
                                                   {Msg::Requsetsreward_Pb, nullptr},
                                                   {Msg::Reqopenlvreturngold, nullptr},
                                                   {Msg::Reqacclaimgetreward_Pb, nullptr}};
  for (const auto& [request, body] : claims) {
    EXPECT_FALSE(Grants(request, newcomer, body)) << request;
    EXPECT_TRUE(Grants(request, veteran, body)) << request;
    EXPECT_FALSE(Grants(request, veteran, body)) << request;
  }
}

TEST_F(RewardsTest, AMasteryLevelRaisesThePowerUntilItIsReset) {
  Visit visit = Begin("s2");
  const int before = SideOf(visit).power.score, points = visit.Has(ItemType::Mastery);
  ProtocolBuf::Reqmasteryuplv_Pb node;
  node.set_type(1);
  node.set_m_id(4);
  EXPECT_FALSE(Grants(Msg::Reqmasteryuplv_Pb, visit, &node));
  node.set_m_id(1);
  ASSERT_TRUE(Grants(Msg::Reqmasteryuplv_Pb, visit, &node));
  EXPECT_GT(SideOf(visit).power.score, before);

  ProtocolBuf::Reqmasteryreset_Pb reset;
  reset.set_type(1);
  reset.set_use_type(1);
  ASSERT_TRUE(Grants(Msg::Reqmasteryreset_Pb, visit, &reset));
  EXPECT_EQ(SideOf(visit).power.score, before);
  EXPECT_EQ(visit.Has(ItemType::Mastery), points);
}

TEST_F(RewardsTest, ALetterCallsTheGeneralOfTheMonthInWhichItWasEarned) {
  Visit visit = Begin("s2");
  SetClock(kNoon + kDay);
  CatchUp(visit);
  for (int day = 1; day <= 21; ++day)
    Append(visit.role.notes.Text("sign/202009/days"), std::to_string(day));
  SetClock(kNoon + 20 * kDay);
  CatchUp(visit);  // sends the chests that he has left behind
  visit.Give({{ItemType::Chest, 506, 2}});
  ProtocolBuf::Reqstorageuse_Pb open;
  open.set_num(2);
  for (const auto& item : visit.role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
    if (item.item_id() == 506) open.set_id(item.id());
  }
  const int before = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size();
  ASSERT_TRUE(Grants(Msg::Reqstorageuse_Pb, visit, &open));
  const auto& cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  ASSERT_EQ(cards.size(), before + 2);
  EXPECT_EQ(cards[before].c_id() / 1000, GeneralOfMonth(9, visit));
  EXPECT_EQ(cards[before + 1].c_id() / 1000, GeneralOfMonth(10, visit)) << "a gift, not earned";
}

TEST_F(RewardsTest, ARankIsPaidByMailOnceItsRankingHasClosed) {
  Visit visit = Begin("s2");
  ASSERT_TRUE(visit.Take({{ItemType::Gold, 0, 100000}}));
  const auto mailsAfter = [&](int days, const char* subject) {
    SetClock(kNoon + days * kDay);
    CatchUp(visit);
    return std::ranges::count(MailsOf(visit), subject, &Mail::subject);
  };
  EXPECT_EQ(mailsAfter(2, "消费排行奖励"), 0);
  EXPECT_EQ(mailsAfter(3, "消费排行奖励"), 1);
  EXPECT_EQ(mailsAfter(3, "星数比拼奖励"), 0);
  EXPECT_EQ(mailsAfter(4, "星数比拼奖励"), 1);
  EXPECT_EQ(mailsAfter(20, "星数比拼奖励"), 1);
  EXPECT_EQ(mailsAfter(20, "消费排行奖励"), 1);
}

TEST_F(RewardsTest, EveryShopCountsForTheErrand) {
  const auto hasShopped = [](Visit& visit) {
    const auto errands = Errand::All(visit);
    const auto isOfShops = [](const Errand& errand) {
      return errand.row.Int("type") == int(Deed::Purchase);
    };
    return std::ranges::find_if(errands, isOfShops)->IsFinished();
  };
  Visit drummers = Begin("s2"), souls = Begin("s2");
  EXPECT_EQ(Send(drummers.role, Msg::Reqbuydrummerprop, "id: 1"), NoReport);
  EXPECT_TRUE(hasShopped(drummers));
  EXPECT_EQ(Send(souls.role, Msg::Reqreturnshop_Pb), NoReport);
  EXPECT_FALSE(hasShopped(souls));
  EXPECT_EQ(Send(souls.role, Msg::Reqbuygeneralbyreturn_Pb, "id: 5"), NoReport);
  EXPECT_TRUE(hasShopped(souls));
}

TEST_F(RewardsTest, WhatWasEarnedAndNotCollectedComesByMailOnce) {
  Visit visit = Begin("s2");
  ASSERT_TRUE(visit.Take({{ItemType::Gold, 0, 500}}));
  CountDeed(Deed::FeedGeneral, visit);
  CountDeed(Deed::Draw, visit, 2);
  visit.role.notes.Number(RoundOf(visit).Note("expedition/points/200101")) = 23;
  ProtocolBuf::Reqloginreward_Pb day;
  for (const int claimed : {1, 2, 3}) {
    day.set_receive_num(claimed);
    ASSERT_TRUE(Grants(Msg::Reqdogetloginreward_Pb, visit, &day));
  }
  const auto mailed = [&](int hours, const std::string& source) {
    return Mailed(hours, source, visit);
  };
  EXPECT_EQ(mailed(16, "每日差事"), "");
  const std::string errands = mailed(17, "每日差事");
  EXPECT_EQ(errands, "<br>每日差事：经验×80、元宝×10、经验酒×2、铜钱×15000、精炼石×9")
      << "two errands, and the chest that they open";
  EXPECT_EQ(mailed(59, "登录有礼"), "") << "the round still runs";
  EXPECT_EQ(mailed(61, "登录有礼"),
            "<br>登录有礼：女神之泪×2、如意结×5、突破石×5、花灯×5、名将先手石×1")
      << "three days";
  EXPECT_EQ(mailed(61, "武圣试炼积分"), "<br>武圣试炼积分：铜钱×10000、武将心得×5");
  const std::string spent = "<br>累计消费：铜钱×20000、扫荡令×5、如意结×3";
  EXPECT_EQ(mailed(84, "累计消费"), spent);
  EXPECT_EQ(mailed(84, "回归登录") + mailed(84, "回归充值"), "") << "he is still welcomed";
  EXPECT_EQ(mailed(6 * 24, "回归登录"),
            "<br>"
            "回归登录：突破石×30、武将心得×15、元宝×300、扫荡令×10、铜钱×100000、军粮×2、自选礼盒×1"
            "、求贤令×2、练兵木人×2");
  EXPECT_EQ(mailed(6 * 24, "回归充值"), "<br>回归充值：元宝×60、突破石×10、求贤令×1、铜钱×100000");
  const auto count = [&] {
    return std::ranges::count_if(MailsOf(visit), [](const Mail& mail) {
      return mail.text.starts_with("主公有奖励尚未领取");
    });
  };
  const auto before = count();
  EXPECT_EQ(mailed(84 + 7 * 24, "累计消费"), spent);
  EXPECT_EQ(mailed(84 + 7 * 24, "每日差事"), errands);
  EXPECT_EQ(count(), before + 1) << "all of a day in one";
}

TEST_F(RewardsTest, WhatHeHasClaimedIsNeitherGrantedNorMailedAgain) {
  Visit visit = Begin("s2");
  const Round round = RoundOf(visit);
  const std::string sale = round.Note("sale/claimed");
  visit.role.notes.Text(sale) = "60";
  visit.role.notes.Text(round.Note("draws/chests")) = "50|200";
  visit.role.notes.Number(round.Note("draws/points")) = 200;
  CountDeed(Deed::FeedGeneral, visit);
  CountDeed(Deed::Draw, visit, 2);
  visit.role.notes.Text("errands/chests") = "20";
  const auto twoDays = OnlyName("60:2");
  EXPECT_TRUE(Grants(Msg::reqdogetdaypaynumreward, visit, &twoDays));
  EXPECT_EQ(visit.role.notes.Text(sale), "60|60:2");
  EXPECT_FALSE(Grants(Msg::reqdogetdaypaynumreward, visit, &twoDays));
  const auto chest = OnlyId(50), gold = OnlyId(60);
  EXPECT_FALSE(Grants(Msg::reqdogetdaypaydayreward, visit, &gold));
  EXPECT_FALSE(Grants(Msg::Reqdodrawtargetreward_Pb, visit, &chest));
  EXPECT_EQ(Mailed(17, "每日差事", visit), "<br>每日差事：经验×80、元宝×10、经验酒×2");
  EXPECT_EQ(Mailed(72, "元宝回馈", visit), "<br>元宝回馈：求贤令×1、武将心得×10");
  EXPECT_EQ(Mailed(72, "限时神将积分", visit), "<br>限时神将积分：求贤令×1、武将心得×5");
}

TEST_F(RewardsTest, EachDayOfAPrivilegeCardIsPaidOnce) {
  Visit visit = Begin();
  const auto week = OnlyId(7);
  visit.Give({ItemType::VipTime, 7, 1});
  EXPECT_TRUE(Grants(Msg::Reqgetprivilegereward_Pb, visit, &week));
  EXPECT_EQ(Mailed(24, "特权卡", visit), "");
  const std::string twoDays = Mailed(3 * 24, "特权卡", visit);
  EXPECT_EQ(twoDays, "<br>特权卡：元宝×120、体力×60、城池经验×40");
  EXPECT_TRUE(Grants(Msg::Reqgetprivilegereward_Pb, visit, &week));
  EXPECT_EQ(Mailed(400 * 24, "特权卡", visit), "<br>特权卡：元宝×180、体力×90、城池经验×60")
      << "three";
  visit.Give({ItemType::VipTime, 30, 2});
  EXPECT_EQ(Mailed(445 * 24, "特权卡", visit), "<br>特权卡：元宝×5400、体力×2700、城池经验×1800");
  EXPECT_EQ(Mailed(900 * 24, "特权卡", visit), "<br>特权卡：元宝×1800、体力×900、城池经验×600");
}

TEST_F(RewardsTest, ACardIsPaidByTheDaysOfHisDeviceWhoseMidnightIsNotTheServers) {
  Visit visit = Begin();
  const auto week = OnlyId(7);
  const auto mailedAt =
      [&](int hours) {  // since Monday 0:00 in London; the servers' day ends at 16
        realm->clock.Set(kNoon + (hours - 4) * kHour, 0);
        CatchUp(visit);
        int gold = 0;
        for (const Mail& mail : MailsOf(visit)) {
          const size_t at = mail.text.find("特权卡：元宝×");
          if (at != mail.text.npos)
            gold += std::stoi(mail.text.substr(at + strlen("特权卡：元宝×")));
        }
        return gold;
      };
  EXPECT_EQ(mailedAt(10), 0);
  visit.Give({ItemType::VipTime, 7, 1});
  EXPECT_EQ(mailedAt(17), 0) << "he can still claim it, and had no card on Sunday";
  EXPECT_TRUE(Grants(Msg::Reqgetprivilegereward_Pb, visit, &week));
  EXPECT_EQ(mailedAt(24 + 17), 0);
  EXPECT_EQ(mailedAt(48 + 10), 0);
  EXPECT_TRUE(Grants(Msg::Reqgetprivilegereward_Pb, visit, &week));
  EXPECT_EQ(mailedAt(48 + 11), 60) << "Tuesday's, though the servers' day has not turned since";
  EXPECT_EQ(mailedAt(48 + 17), 60);
  EXPECT_EQ(mailedAt(6 * 24 + 17), 60 * 4) << "Thursday to Saturday";
  EXPECT_EQ(mailedAt(7 * 24 + 11), 60 * 4);
  visit.Give({ItemType::VipTime, 7, 1});
  EXPECT_EQ(mailedAt(30 * 24), 60 * 12) << "Sunday, and the week of the card that he has renewed";
}

TEST_F(RewardsTest, ANewcomerGetsNoMailForWhatHeHasNotEarned) {
  Visit visit = Begin("s1");
  visit.role.isPresent = true;
  Errand::TurnDay(visit);
  ASSERT_TRUE(Grants(Msg::Reqonlinereward_Pb, visit));
  CountDeed(Deed::Draw, visit);
  Beat(*realm);
  EXPECT_EQ(Mailed(24, "在线", visit), "") << "the day turned during the wait";
  EXPECT_EQ(Mailed(24, "每日差事", visit), "") << "his level has no errands yet";
  SetClock(kNoon + 24 * kHour + 10 * kMinute);
  Beat(*realm);
  CountDeed(Deed::Draw, visit);
  visit.ChangeMain().set_lv(6);
  EXPECT_NE(Mailed(48, "在线", visit), "");
  EXPECT_NE(Mailed(48, "每日差事", visit), "");
}

TEST_F(RewardsTest, WhatOldRoundsHaveNotedLeavesTheSave) {
  Visit visit = Begin();
  const Notes& notes = visit.role.notes;
  for (int day = 0; day < 70; ++day) {
    SetClock(kNoon + day * kDay);
    CatchUp(visit);
    PaidOn(DayOf(visit.Now()), visit) = 60;
    visit.role.notes.Text(RoundOf(visit).Note("claimed")) = "1";
  }
  EXPECT_EQ(PaidIn(RoundOf(visit), visit), 7 * 60);
  const auto begins = [](const char* name) {
    return [=](const auto& note) { return note.first.starts_with(name); };
  };
  EXPECT_EQ(std::ranges::count_if(notes.numbers, begins("paid/")), 14);
  EXPECT_EQ(std::ranges::count_if(notes.texts, begins("claimed@")), 2);
}

TEST_F(RewardsTest, AchievementsCountGeneralsOnly) {
  constexpr int kThreeGenerals = 103001, kThreePurpleOnes = 103011;
  Visit visit = Begin("s1");
  const auto isDone = [&](int achievement) {
    EXPECT_TRUE(Grants(Msg::Requsermain_Pb, visit));
    return visit.role.notes.Number("achievement/done/" + std::to_string(achievement)) > 0;
  };
  // He begins with two generals. A wooden trainee and a nameless spirit are no others.
  visit.Give({{ItemType::Card, 90007, 3}, {ItemType::Card, 999007, 3}});
  EXPECT_FALSE(isDone(kThreeGenerals));
  EXPECT_FALSE(isDone(kThreePurpleOnes));
  visit.Give({ItemType::Card, 61007, 3});
  EXPECT_TRUE(isDone(kThreeGenerals));
  EXPECT_TRUE(isDone(kThreePurpleOnes));
}

TEST_F(RewardsTest, TheTotalsInTheTablesFitTheirRows) {
  for (const Row& type : realm->rows.All("DB/achievement_type")) {
    if (type.Int("pid") != 0) continue;
    int points = 0;
    for (const Row& row : realm->rows.All("DB/achievement_" + type.Text("id"))) {
      points += row.Int("add_value");
      if (row.Text("type") == "stage_over") EXPECT_TRUE(realm->rows.Stage(row.Int("value")));
    }
    EXPECT_EQ(points, type.Int("count_value"));
  }
  EXPECT_EQ(realm->rows.Setting("errand_top"), std::ssize(realm->rows.All("DB/errand")));
}

}  // namespace
}  // namespace game::world
