#include "features/rewards/model/AchievementModel.h"
#include "features/rewards/model/EventValues.h"
#include "features/rewards/model/MasteryInfo.h"
#include "features/rewards/model/RewardTimes.h"
#include "features/rewards/model/SignModel.h"
#include "features/rewards/model/WheelSpin.h"
#include "support/AppTest.h"

namespace game {
namespace {

class RewardRulesTest : public AppTest {
 protected:
  static constexpr int kHour = 3600, kMidnight = 1'600'012'800;  // of 2020-09-14

  RewardRulesTest() { Time().SetZoneOffset(8 * kHour); }
};

TEST_F(RewardRulesTest, AMealIsServedOnceInEachWindow) {
  for (const auto& [last, now, meal] : {std::tuple(12.5, 13.0, 0),
                                        {-11.5, 13.0, 50},
                                        {-11.5, 14.0, 0},
                                        {12.5, 18.5, 60},
                                        {18.1, 19.1, 0}}) {
    const auto open = OpenDayAction("12:14:9:0:50|18:20:9:0:60", kMidnight + int(last * kHour),
                                    kMidnight + int(now * kHour));
    EXPECT_EQ(open ? open->num : 0, meal) << last << " " << now;
  }
}

TEST_F(RewardRulesTest, TimesEndAtTheirLastSecond) {
  constexpr int kWeek = 7 * 24 * kHour;
  EXPECT_FALSE(IsInOpeningDays("2020-09-14", 7, kMidnight - 1));
  EXPECT_TRUE(IsInOpeningDays("2020-09-14", 7, kMidnight + kWeek - 1));
  EXPECT_FALSE(IsInOpeningDays("2020-09-14", 7, kMidnight + kWeek));
  EXPECT_TRUE(IsInOpeningDays("2020-09-14", 7, kMidnight + kWeek, 1));
  EXPECT_FALSE(IsInOpeningDays("soon", 7, kMidnight));

  EXPECT_EQ(PrivilegeDaysLeft(30 * kHour, 0), 2);
  EXPECT_EQ(PrivilegeDaysLeft(5, 5), 0);
  EXPECT_EQ(PrivilegeDaysLeft(30 * 24 * kHour + 1, 0), 30) << "just bought";
  EXPECT_EQ(TimeToLevel::Of(72, 30 * kHour), (TimeToLevel{TimeToLevel::Days, 2}));
  EXPECT_EQ(TimeToLevel::Of(72, 48 * kHour), (TimeToLevel{TimeToLevel::Hours, 24}));
  EXPECT_EQ(TimeToLevel::Of(72, 72 * kHour).unit, TimeToLevel::Missed);
}

TEST_F(RewardRulesTest, EventValuesAreReadAsFarAsTheyGo) {
  const auto tiers = EventTier::AllOf({"0|60:2a0a100b8a31a1:2c4,10:1a0a5", '|'});
  ASSERT_EQ(tiers.size(), 2u);
  EXPECT_EQ(tiers[0].reward, (Items{{2, 0, 100}, {8, 31, 1}}));
  EXPECT_EQ(std::tuple(tiers[0].limit, tiers[1].key, tiers[1].lastKey), std::tuple(2, 4, 10));
  EXPECT_TRUE(EventTier::AllOf({"60:2a0a100", '|'}).empty());

  const RebateTerms rebate({"0|100|0.05|0.2|10", '|'});
  EXPECT_EQ(std::pair(rebate.Chances(250, 1), rebate.TowardsNext(250)), std::pair(1, 50));
  EXPECT_EQ(rebate.RateOf(3) + rebate.RateOf(5), "15%20%");
  EXPECT_EQ(RebateTerms({"0", '|'}).Chances(250, 0), 0);

  const WishTerms wish({"0|9:0:5:30:0.5:2|1a0a3", '|'});
  EXPECT_EQ(wish.RewardAt(1, wish.ScaleAfter(1)), (Items{{1, 0, 4}}));
  EXPECT_EQ(wish.ScaleAfter(3), 2);
  EXPECT_TRUE(wish.RewardAt(2, 1).empty());
  EXPECT_EQ(std::pair(*wish.StillNeeded(3), *wish.StillNeeded(5)), std::pair(2, 5));
  EXPECT_FALSE(WishTerms({"", '|'}).StillNeeded(3));

  const auto offers = FestiveExchangeInfo::AllOf({"1:8_401_5,8_402_3:2_0_100_10|2", '|'});
  ASSERT_EQ(offers.size(), 1u);
  EXPECT_EQ(std::pair(int(offers[0].needItems.size()), offers[0].allnum), std::pair(2, 10));
}

TEST_F(RewardRulesTest, TheWheelStopsOnItsSectorAndAlwaysStops) {
  for (int sector = 0; sector <= 7; ++sector) {
    for (const int offset : {WheelSpin::kLeastOffset, 0, WheelSpin::kMostOffset}) {
      WheelSpin spin(sector, offset);
      for (int step = 0; step < 16 * WheelSpin::kStepsPerSecond; ++step) spin.Step();
      ASSERT_TRUE(spin.HasStopped()) << sector;
      if (sector >= 1 && sector <= 6) EXPECT_EQ(6 - int(spin.Angle() / 60), sector) << offset;
    }
  }
}

TEST_F(RewardRulesTest, TheCalendarKnowsWhatCanBeMadeUpAndUnlocked) {
  Resserversign_Pb reply;
  reply.set_sign_month("202008");  // begins on a Saturday
  reply.set_sign_info("11:0|11:1");
  reply.set_vip_sign_info("1:1:3|2:0:5");
  for (int day = 1; day <= 31; ++day) reply.add_sign("1:0:10:3");
  SignMonth month(reply, {2020, 8, 16}, WallTime{2020, 8, 10}.ToUnix(0));

  EXPECT_EQ(month.cells[6].day, 1);
  EXPECT_EQ(month.FirstWeek(), 1);
  for (const auto& [day, supply] : {std::pair(9, false), {10, true}, {11, false}, {16, false}}) {
    EXPECT_EQ(month.Day(day)->supply, supply) << day;
  }
  EXPECT_EQ(month.Today()->RewardFor(2).num + month.Today()->RewardFor(3).num, 30);

  using enum VipSignStatus;
  EXPECT_EQ((std::array{month.VipStatus(1, 5), month.VipStatus(2, 5), month.VipStatus(3, 5),
                        month.VipStatus(3, 6), month.VipStatus(4, 6)}),
            (std::array{close, take, none, pay, none}));
}

TEST_F(RewardRulesTest, ALaterClaimedAchievementHidesThoseBeforeIt) {
  std::vector<AchievementInfo> rows;
  for (const char* value : {"7:1", "7:2", "7:3", "11:1", "11:2"}) {
    AchievementInfo& row = rows.emplace_back();
    row.id = row.sort = int(rows.size());
    row.type = "general_quality";
    row.value = value;
  }
  const auto shown = [&](std::vector<std::pair<int, int>> states) {
    std::vector<Achievement> told;
    for (const auto& [id, status] : states) {
      told.emplace_back().set_a_id(id);
      told.back().set_status(status);
    }
    std::string ids;
    for (const auto& row : AchievementsToShow(rows, told)) ids += std::to_string(row.id);
    return ids;
  };
  EXPECT_EQ(shown({{1, 2}, {2, 2}, {4, 2}}), "24");
  EXPECT_EQ(shown({{2, 2}, {1, 2}}), "12");
  EXPECT_EQ(shown({{2, 2}, {1, 2}, {3, 2}}), "3");
  EXPECT_EQ(shown({{1, 0}, {2, 2}, {5, 1}, {4, 7}, {9, 1}}), "521");
}

TEST_F(RewardRulesTest, ProgressAndEffectsAreWordedFromTheirNumbers) {
  PutBundle("ClientDB", {{"localization.txt", "199=万\n200=亿\n"}});
  AchievementInfo row;
  for (const auto& [told, words, share] : {std::tuple("150:100", "100/100", 1.0f),
                                           {"25000:100000", "2.5万/10万", 0.25f},
                                           {"0:200000000", "0/2亿", 0},
                                           {"3", "1/1", 1},
                                           {"0:0", "0/0", 0}}) {
    row.completion_status = told;
    EXPECT_EQ(row.CountedProgress().words, words);
    EXPECT_EQ(row.CountedProgress().share, share) << told;
  }

  MasteryInfo node;
  node.eft_name = {"a", "b"};
  node.init_eft_value = {2, 2};
  node.up_lv_eft_value = {1.5f, 1};
  EXPECT_EQ(node.EffectsAt(3), "a    [ffc001]+6.5%[-]\nb    [ffc001]+5%[-]");
}

}  // namespace
}  // namespace game
