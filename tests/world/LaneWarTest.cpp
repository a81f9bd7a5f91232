#include "RealmTest.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/country_war/LaneWar.h"

namespace game::world {
namespace {

/// Monday noon: 魏 and 吴 are at war.
class LaneWarTest : public RealmTest {
 protected:
  /// Plays a war in which the player beats a soldier at each of these seconds.
  LaneWar::State Play(Visit& visit, std::initializer_list<int> wins) {
    LaneWar::Begin(*Theater::Current(visit), 1, visit).Keep();
    for (const int second : wins) {
      SetClock(kNoon + second);
      auto war = LaneWar::Resume(1, visit);
      war->Kill(war->Enemy(), std::string(war->Enemy().troopers.front().id));
      war->Keep();
    }
    SetClock(kNoon + 300);
    return LaneWar::Resume(1, visit)->state;
  }
};

TEST_F(LaneWarTest, LeftAloneHisSideLosesNarrowly) {
  Visit visit = Begin("s3", 3);
  const LaneWar::State end = Play(visit, {});
  EXPECT_TRUE(end.isOver);
  EXPECT_EQ(Theater::Current(visit)->VerdictOf(1, 1, visit), WarLost);
  EXPECT_LT(end.armies[0].health[0], 3600);
  EXPECT_TRUE(Theater::Current(visit)->IsOver(5, visit));
}

TEST_F(LaneWarTest, ThreeWonFightsTurnItEvenLate) {
  Visit visit = Begin("s3", 1);
  Play(visit, {150, 200, 250});
  const Theater theater = *Theater::Current(visit);
  EXPECT_EQ(theater.VerdictOf(1, 0, visit), WarWon);
  int lead = 0;
  for (const int slot : WarSlots(visit)) {
    lead += theater.PointsOf(slot, 0, visit) - theater.PointsOf(slot, 1, visit);
  }
  EXPECT_EQ(lead, 3) << "his slot decides the theater";
}

}  // namespace
}  // namespace game::world
