#include "features/activities/model/EventTables.h"
#include "features/activities/model/ShopStock.h"
#include "support/AppTest.h"

namespace game {
namespace {

using EventRulesTest = AppTest;

TEST_F(EventRulesTest, AShopsDayTurnsAtItsHourOnTheDevice) {
  constexpr int kHour = 3600, kMidnight = 1'600'012'800;  // eight hours east of UTC
  Time().SetZoneOffset(8 * kHour);
  for (const auto& [hour, now, reset] : {std::tuple("5", 3 * kHour, -19 * kHour),
                                         {"5", 5 * kHour, 5 * kHour},
                                         {"05:30", 6 * kHour, 5 * kHour + 1800},
                                         {"00:00", 23 * kHour, 0}}) {
    EXPECT_EQ(LastShopReset(hour, kMidnight + now).value, kMidnight + reset) << hour;
  }
}

TEST_F(EventRulesTest, TheLastDayOfAnInheritanceGetsWhatTheDivisionLeaves) {
  EXPECT_EQ(InheritedOnDay(2, 100, 3).at(0).num, 33);
  EXPECT_EQ(InheritedOnDay(3, 100, 3).at(1).num, 34);
  EXPECT_TRUE(InheritedOnDay(1, 100, 0).empty());
}

}  // namespace
}  // namespace game
