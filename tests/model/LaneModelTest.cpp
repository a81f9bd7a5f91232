#include "app/time/TimeMgr.h"
#include "engine/text/Format.h"
#include "features/country_war/model/LaneModel.h"
#include "support/AppTest.h"

namespace game {
namespace {

class LaneModelTest : public AppTest {
 protected:
  LaneModelTest() {
    Service<TimeMgr>().SetServerTime(1000);
    watcher.On(lanes.onShown, [this](const CWNpcData& npc, bool) {
      EXPECT_TRUE(shown.insert(npc.record_id).second) << npc.record_id << " is shown twice";
    });
    watcher.On(lanes.onHidden, [this](const std::string& id) { EXPECT_EQ(shown.erase(id), 1u); });
    watcher.On(lanes.onFightMark, [this](const std::string&, int seconds) { mark = seconds; });
  }

  /// Soldiers named "a0", "a1" and so on.
  static std::string Soldiers(const char* name, int count, int road, char separator = '|') {
    std::string records;
    for (int i = 0; i < count; ++i) {
      records += Format("{0}{1}:npc:1:100:1000:{2}", name, i, road) + separator;
    }
    return records;
  }
  void Wait(double seconds) {
    RunUntil([] { return false; }, seconds);
  }

  LaneModel lanes{{100, 10, 20, 50, 10}};
  std::set<std::string> shown;
  int mark = -1;
  Owner watcher;
};

TEST_F(LaneModelTest, ARoadShowsFiveAndAKillMakesRoom) {
  lanes.CreateNpc(1, Soldiers("a", 8, 1), '|');
  EXPECT_EQ(shown, std::set<std::string>{"a7"});
  Wait(4);
  EXPECT_EQ(shown.size(), 5u);
  lanes.DeadNpc("a7", 1);
  EXPECT_EQ(shown, (std::set<std::string>{"a2", "a3", "a4", "a5", "a6"}));
  EXPECT_EQ(lanes.a.GetRoadAllNpcNum(1), 7);
}

TEST_F(LaneModelTest, ArrivalsWalkInBeyondTheLimitsAndThenWait) {
  lanes.CreateNpc(1, Soldiers("a", 16, 1, '-'), '-');
  Wait(6);
  EXPECT_EQ(shown.size(), 16u);
  lanes.CreateNpc(1, Soldiers("late", 1, 2), '|');
  Wait(1);
  EXPECT_FALSE(shown.contains("late0"));
  for (int i = 0; i < 16; ++i) lanes.ItemRunBack(Format("a{0}", i));
  EXPECT_EQ(shown.size(), 4u);
  EXPECT_EQ(lanes.a.GetRoadAllNpcNum(1), 16);
}

TEST_F(LaneModelTest, NobodyIsAddedTwiceOrComesBack) {
  lanes.CreateNpc(1, Soldiers("a", 3, 1, '-'), '-');
  lanes.DeadNpc("a0", 1);  // before his turn to walk in
  lanes.CreateNpc(1, Soldiers("a", 3, 1), '|');
  lanes.CreateNpc(3, Soldiers("stranger", 1, 1), '|');
  Wait(2);
  EXPECT_EQ(shown, (std::set<std::string>{"a1", "a2"}));
  EXPECT_EQ(lanes.a.GetRoadAllNpcNum(1) + lanes.b.GetRoadAllNpcNum(1), 2);
}

TEST_F(LaneModelTest, AHiddenFieldShowsNobodyUntilItGoesOn) {
  lanes.isActive = false;
  lanes.CreateNpc(2, Soldiers("b", 2, 3, '-'), '-');
  Wait(1);
  EXPECT_TRUE(shown.empty());
  lanes.isActive = true;
  lanes.FillUp();
  Wait(1);
  EXPECT_EQ(shown.size(), 2u);
}

TEST_F(LaneModelTest, TheKillOfThePlayersOpponentWaitsForTheEndOfHisFight) {
  lanes.CreateNpc(2, Soldiers("b", 1, 1), '|');
  lanes.SetCurrentNpc("b0");
  lanes.DeadNpc("b0", 2);
  EXPECT_TRUE(shown.contains("b0"));
  lanes.Regroup();
  EXPECT_TRUE(shown.empty());
}

TEST_F(LaneModelTest, ABossWhoseTimeIsOverIsNeverShown) {
  lanes.CreateNpc(1, "x:boss:4:name:1:100:900:1000:1", '|');
  EXPECT_TRUE(shown.empty());
  EXPECT_EQ(lanes.a.GetRoadAllNpcNum(1), 0);
}

TEST_F(LaneModelTest, AFightMarkLastsFromTheStartOfTheFight) {
  lanes.InFightState("a0", 997);
  lanes.CreateNpc(1, Soldiers("a", 1, 1), '|');
  EXPECT_EQ(mark, 7);
  lanes.OutFightState("a0");
  lanes.InFightState("a0", 988);
  EXPECT_EQ(mark, 0);
}

TEST_F(LaneModelTest, TheAttackersOfAFallenTowerCountForTheHome) {
  lanes.SetBuilds(2, "100:10:10:10");
  lanes.CreateNpc(1, Soldiers("a", 2, 2), '|');
  EXPECT_EQ(lanes.AttackersOf(lanes.b, 2), 2);
  EXPECT_EQ(lanes.AttackersOf(lanes.b, 0), 0);
  lanes.SetBuilds(2, "100:10:0:10");
  EXPECT_EQ(lanes.AttackersOf(lanes.b, 0), 2);
}

TEST(LaneFires, BreakOutAsTheHealthFalls) {
  const std::pair<float, int> cases[] = {{1, 0},    {0.85f, 0}, {0.8f, 1},  {0.7f, 2},
                                         {0.5f, 3}, {0.3f, 4},  {0.25f, 5}, {0, 0}};
  for (const auto& [fill, fires] : cases) EXPECT_EQ(FiresAt(fill), fires) << fill;
}

}  // namespace
}  // namespace game
