/*
 * Pins how a weekly time is read and compared with a date, Monday being day 1 and Sunday 7.
 */
#include <gtest/gtest.h>

#include "app/time/WeekTime.h"

namespace game {

TEST(WeekTime, ReadsADayAnHourAndPerhapsAMinute) {
  EXPECT_EQ(WeekTime::Parse("3:20"), (WeekTime{3, 20, 0}));
  EXPECT_EQ(WeekTime::Parse("7:21:30"), (WeekTime{7, 21, 30}));
  for (const char* broken : {"", "3", "0:20", "8:20", "3:24", "3:20:60", "3:x", "3:20:x"}) {
    EXPECT_FALSE(WeekTime::Parse(broken)) << broken;
  }
}

TEST(WeekTime, TheWeekEndsOnSunday) {
  const WeekTime sunday = WeekTime::Of({2026, 12, 27, 20, 59, 30});
  EXPECT_EQ((WeekTime{7, 21}) - sunday, 30);
  // Monday is past by then; nothing wraps into the next week.
  EXPECT_LT((WeekTime{1, 21}) - sunday, 0);
}

}  // namespace game
