#include "features/activities/model/Expeditions.h"
#include "model/PlayerTest.h"

namespace game {
namespace {

using ExpeditionsTest = PlayerTest;

TEST_F(ExpeditionsTest, AttemptsOfAnEventAreUsedLast) {
  for (const auto& [left, extra, expected] :
       {std::tuple(4, 1, "111233"), std::tuple(1, 2, "233333"), std::tuple(0, 0, "333333")}) {
    std::string marks;
    for (int i = 0; i < 6; ++i) marks += std::to_string(int(MarkOfAttempt(i, left, extra)));
    EXPECT_EQ(marks, expected);
  }
}

TEST_F(ExpeditionsTest, DaysDifficultiesAndPoints) {
  EXPECT_TRUE(OpeningDays("").Holds(3));
  EXPECT_TRUE(OpeningDays("2|7").Holds(7));
  EXPECT_FALSE(OpeningDays("2|7").Holds(1));
  EXPECT_EQ(DifficultyOf(28, "1:30:easy|25:60:fair"), "fair");
  EXPECT_EQ(DifficultyOf(61, "1:30:easy|25:60:fair"), "");
  const Items rewards{{ItemType::Score, 0, 20}, {ItemType::Coin, 0, 900}, {ItemType::Score, 0, 15}};
  EXPECT_EQ(PointsOfStage(rewards, 10), 38);
}

TEST_F(ExpeditionsTest, PointsAreClaimedInOrderAndTheLastRowStandsForTheRest) {
  const std::vector<ScoreRewardInfo> steps{{1, 100, {}}, {1, 200, {}}, {1, 300, {}}};
  const struct {
    int claimed, points, threshold, next;
  } cases[] = {{0, 0, 0, 100},       {0, 50, 0, 100},    {0, 250, 100, 300},
               {100, 250, 200, 300}, {200, 250, 0, 300}, {200, 300, 300, 300}};
  for (const auto& one : cases) {
    EXPECT_EQ(ClaimThreshold(steps, one.claimed, one.points), one.threshold) << one.points;
    EXPECT_EQ(NextPointsReward(steps, one.points)->num, one.next) << one.points;
  }
  const std::vector<ScoreRankRewardInfo> bands{{1, 1, 1, 1, 0, {}}, {4, 10, 1, 1, 0, {}}};
  for (const auto& [rank, band] : {std::pair(1, "1"), {0, "4-10"}, {2, "4-10"}, {11, "4-10"}}) {
    EXPECT_EQ(RewardOfRank(bands, rank)->Band(), band) << rank;
  }
  EXPECT_EQ(RewardOfRank({}, 1), nullptr);
}

}  // namespace
}  // namespace game
