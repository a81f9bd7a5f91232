

/*
 * Checks the pure date and discount rules of the home windows with fixed times, mostly right at
 * their borders.
 */
#include "features/home/model/HomeWindows.h"
#include "support/EngineTest.h"

namespace game {
namespace {

using HomeWindowsTest = engine::EngineTest;

constexpr int kOneDay = 86400;

TEST_F(HomeWindowsTest, CountsDaysAndDiscounts) {
  // A day that has begun counts as a whole one, and an exact day already gives 2.
  EXPECT_EQ(DaysLeft(kOneDay * 3 / 2, 0), 2);
  EXPECT_EQ(DaysLeft(kOneDay, 0), 2);
  EXPECT_EQ(DaysLeft(kOneDay - 1, 0), 1);
  EXPECT_EQ(DiscountText(85), "8.5");
  EXPECT_EQ(DiscountText(100), "10");
}

TEST_F(HomeWindowsTest, ALimitedEventLingersForLessThanADay) {
  EXPECT_FALSE(RunsOrJustEnded(100, 200, 99));
  EXPECT_TRUE(RunsOrJustEnded(100, 200, 200 + kOneDay - 1));
  EXPECT_FALSE(RunsOrJustEnded(100, 200, 200 + kOneDay));
}

TEST_F(HomeWindowsTest, RankingsFollowTheServersDaysAndFirstDaysTheDevices) {
  const UnixSeconds noon = 1'800'000'000;
  const std::string today = engine::WallTime::At(noon, 8 * 3600).Text("yyyy-MM-dd");
  for (int day = 0; day < 8; ++day) {
    // The given day is itself day 1, so ranking day 5 is four days later, while three first days
    // are 0, 1 and 2.
    EXPECT_EQ(IsRankingDay(today, 5, noon + day * kOneDay), day == 4) << day;
    EXPECT_EQ(IsInFirstDays(noon, 3, noon + day * kOneDay), day < 3) << day;
  }
  EXPECT_FALSE(IsRankingDay("soon", 1, noon));
}

}  // namespace
}  // namespace game
