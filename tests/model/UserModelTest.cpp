#include "model/PlayerTest.h"
#include "player/model/CreditPlayer.h"

namespace game {
namespace {

class UserModelTest : public PlayerTest {
 protected:
  UserModelTest() {
    listener.On(user.ValueUpdateEvent, [this](const ValueUpdateEventArgs& update) {
      const auto* before = std::any_cast<int>(&update.oldValue);
      const auto* now = std::any_cast<int>(&update.newValue);
      news.push_back(before ? Format("{0} {1}>{2}", update.key, *before, *now)
                            : std::string(update.key));
    });
  }
  std::vector<std::string> Heard() { return std::exchange(news, {}); }

  std::vector<std::string> news;
};

using News = std::vector<std::string>;

TEST_F(UserModelTest, EachValueFollowsItsRule) {
  user.coin = -3;
  user.coin = -3;
  EXPECT_EQ(Heard(), News({"coin -1>0", "coin 0>0"}));
  user.vipExp = -3;
  user.vipExp = -3;
  EXPECT_EQ(Heard(), News({"vipExp 0>-3"}));
  user.dayRewards = 1;
  user.dayRewards = 1;
  EXPECT_EQ(Heard(), News({"dayReward 0>1", "dayReward 1>1"}));
  user.ForgeLv(3, ForgePart::Head) = 2;
  user.ForgeLv(6, ForgePart::Other) = 4;
  EXPECT_EQ(Heard(), News({"forge_tank_head_lv 0>2", "forge_heal_other_lv 0>4"}));
}

TEST_F(UserModelTest, ExperienceNeedsALevelAboveTheOwn) {
  EXPECT_TRUE(user.lvIsFull());
  user.exp = 5;
  EXPECT_EQ(user.exp, -1);

  user.lv = 9;
  user.exp = 5;
  EXPECT_EQ(user.exp, 5);
  EXPECT_EQ(user.crtLvInfo->maxAction, 59);
  EXPECT_EQ(user.nextLvInfo->needExp, 1000);

  user.lv = 10;
  user.exp = 8;
  EXPECT_EQ(user.exp, 5);
}

TEST_F(UserModelTest, ListenersOfALevelAlreadySeeItsRow) {
  int maxAction = 0;
  listener.On(user.lv, [&](int, int) { maxAction = user.crtLvInfo->maxAction; });
  user.lv = 3;
  EXPECT_EQ(maxAction, 53);
}

TEST_F(UserModelTest, TheHeadGetsTheFrameOfItsGeneral) {
  user.headString = " ";
  EXPECT_EQ(user.headString.Get(), "g_0");
  user.headString = "g_1001";
  user.headQuality = 3;
  user.HeadQualityUp(1002, 5);
  user.HeadQualityUp(1001, 2);
  EXPECT_EQ(user.headQuality, 3);
  user.HeadQualityUp(1001, 5);
  EXPECT_EQ(user.headQuality, 5);
}

TEST_F(UserModelTest, PrivilegesEndAtTheirSecond) {
  PutClock(2);
  user.privilege_7_time = 2 * 3600 + 1;
  EXPECT_TRUE(user.privilege_7_opened());
  user.privilege_7_time = 2 * 3600;
  EXPECT_FALSE(user.privilege_7_opened());
  EXPECT_FALSE(user.privilege_999_opened());
}

TEST_F(UserModelTest, ExplorationsAreNewsWhenOneBeginsOrEnds) {
  user.UpdateExploreTime(1, 500, true);
  user.UpdateExploreTime(1, 600, true);
  user.UpdateExploreTime(2, 0, false);
  EXPECT_EQ(Heard(), News({"dicEndExplore"}));
  EXPECT_EQ(user.dicExploreTime->at(1), 600);
  user.UpdateExploreTime(1, 0, false);
  EXPECT_EQ(Heard(), News({"dicEndExplore"}));
  EXPECT_TRUE(user.dicExploreTime->empty());
}

TEST_F(UserModelTest, RewardsAreCreditedByKind) {
  user.lv = 1;
  user.coin = 10;
  user.exp = 0;
  user.general_return = 0;
  const Items rewards = ParseItems("1:0:5|3:0:7|20:0:2|8:301:4|21:0:9");
  CreditPlayer(rewards);
  EXPECT_EQ(user.coin, 15);
  EXPECT_EQ(user.exp, 7);
  EXPECT_EQ(user.UnionMoney, 9);
  CreditPlayer(rewards, {ItemType::GeneralSoul});
  EXPECT_EQ(user.coin, 15);
  EXPECT_EQ(user.general_return, 4);
}

class HintTest : public PlayerTest {
 protected:
  HintTest() {
    listener.On(hints.onHint, [this](Hint hint, bool isLit) { news.push_back({hint, isLit}); });
  }
  std::vector<std::pair<Hint, bool>> Heard() { return std::exchange(news, {}); }

  std::vector<std::pair<Hint, bool>> news;
};

using Dots = std::vector<std::pair<Hint, bool>>;

TEST_F(HintTest, ADotTellsOfEveryWriteAndSumsUpItsGroup) {
  user.bossNum = 2;
  EXPECT_EQ(Heard(), Dots({{hintBoss, true}, {hintWar, true}}));
  hints.Set(hintTreasure, false);
  EXPECT_EQ(Heard(), Dots({{hintTreasure, false}, {hintWar, true}}));
  user.bossNum = 0;
  EXPECT_FALSE(hints[hintWar]);

  // The server may light a sum by itself, until one of its parts is written.
  hints.Set(hintWealReward, true);
  EXPECT_TRUE(hints[hintWealReward]);
  hints.Set(hintLogin, false);
  EXPECT_FALSE(hints[hintWealReward]);
}

TEST_F(HintTest, MailsAreCountedWithoutNews) {
  int updates = 0;
  listener.On(user.ValueUpdateEvent, [&] { ++updates; });
  user.mailCount = 3;
  EXPECT_TRUE(hints[hintMail]);
  user.mailCount = -5;
  EXPECT_FALSE(hints[hintMail]);
  EXPECT_EQ(user.mailCount, 0);
  Heard();
  user.mailCount = -5;
  EXPECT_EQ(Heard(), Dots());
  EXPECT_EQ(updates, 0);
}

TEST_F(HintTest, TheGuildsDotGoesOutWithTheGuild) {
  user.UnionId = 7;
  user.hasUnionTree = true;
  user.hasUnionRed = false;
  EXPECT_TRUE(hints[hintArmGroup]);
  int left = 0;
  listener.On(user.UnionId, [&](int, int now) { left += now == 0 && !hints[hintArmGroup]; });
  user.UnionId = 0;
  user.UnionId = 0;
  EXPECT_EQ(left, 2);
}

TEST_F(HintTest, AnEscortLightsItsDotButNeverPutsItOut) {
  user.carry_end = true;
  user.carry_end = false;
  EXPECT_TRUE(hints[hintEscort]);
}

TEST_F(HintTest, SignInWaitsUntilAllIsSigned) {
  user.sign_count = 1;
  EXPECT_TRUE(hints[hintSigIn]);
  user.sign_day = true;
  EXPECT_TRUE(hints[hintSigIn]);
  user.sign_count = 0;
  EXPECT_FALSE(hints[hintSigIn]);
  user.vipSign_count = 1;
  EXPECT_TRUE(hints[hintSigIn]);
}

TEST_F(HintTest, TimesThatHaveComeLightTheirDots) {
  PutClock(10);
  for (const auto& [time, isLit] : {std::pair(0, false), {36000, true}, {36001, false}}) {
    user.next_online_reward_time = time;
    EXPECT_EQ(hints[hintOnlineReward], isLit) << time;
  }

  hints.UpdateHintSoulShop();
  EXPECT_FALSE(hints[hintSoulShop]);
  EXPECT_EQ(user.nextSourShop, 12);
  PutClock(12);
  hints.UpdateHintSoulShop();
  EXPECT_TRUE(hints[hintSoulShop]);
  user.UpdateNextSourShop();  // he has been there
  EXPECT_EQ(user.nextSourShop, 18);
  PutClock(18);
  user.UpdateNextSourShop();
  EXPECT_EQ(user.nextSourShop, 0);
}

}  // namespace
}  // namespace game
