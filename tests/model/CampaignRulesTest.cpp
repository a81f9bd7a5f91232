/*
 * Tests the rules of the campaign: planning sweeps, adding up rewards, waiting boxes, the dots of
 * the path, the halves of a talk, and which stages are open. The first group calls plain functions
 * on values and needs no tables. The PveModel tests set the player's position with StandAt, then
 * ask about stages or pass them and listen for changes. Stage ids carry the part in front, so
 * 30101 lies in part 3.
 */
#include "features/campaign/model/PveModel.h"
#include "features/campaign/model/StageRules.h"
#include "features/campaign/model/StageTalkInfo.h"
#include "features/campaign/model/TowerInfo.h"
#include "net/messages/Campaign.pb.h"
#include "support/AppTest.h"

namespace game {
namespace {

TEST(SweepPlanTest, AsksOrOffersWhatIsMissing) {
  using enum SweepPlan::Step;
  // Stamina over cost gives the possible runs, 30 / 6 = 5, which attempts and a limit of ten cut
  // down. With 3 tickets for 5 runs the missing 2 are offered. A cost of 0 leads to the stamina
  // offer instead of a division.
  const struct {
    bool isTen;
    int stamina, cost, tickets, attempts;
    SweepPlan plan;
  } cases[] = {
      {true, 30, 6, 10, 99, {Send, 5}},         {true, 30, 6, 3, 99, {OfferTickets, 2}},
      {true, 99, 5, 99, 99, {Send, 10}},        {true, 30, 6, 10, 4, {Send, 4}},
      {false, 11, 5, 1, 99, {Send, 1}},         {true, 11, 5, 9, 99, {OfferStamina, 1}},
      {true, 12, 6, 9, 99, {Send, 2}},          {true, 12, 20, 9, 99, {OfferStamina, 1}},
      {false, 50, 0, 9, 99, {OfferStamina, 1}}, {false, 5, 5, 0, 99, {OfferTickets, 1}},
  };
  for (const auto& one : cases) {
    // The loop variable is a reference, so its distance from the array's start is the index of the
    // failing case; a copy would break this.
    EXPECT_EQ(PlanSweep(one.isTen, one.stamina, one.cost, one.tickets, one.attempts), one.plan)
        << &one - cases;
  }
}

TEST(StageRulesTest, SumsKeepTheOrderOfFirstAppearance) {
  // Equal items merge where they first appeared: 1 + 2 pieces of 402 stay in front, and 401, new
  // in the second sweep, goes last.
  EXPECT_EQ(SumOfSweeps({ParseItems("8:402:1|1:0:500"), ParseItems("8:401:1|8:402:2")}),
            ParseItems("8:402:3|1:0:500|8:401:1"));
  // A quarter off 10 is 7.5, which is rounded down.
  EXPECT_EQ(DiscountedStamina(10, 25), 7);
}

TEST(StageRulesTest, BoxesWaitUntilTheyAreClaimed) {
  // Boxes stand at 5, 10 and 15 stars. With 7 stars the first one waits until 5 is claimed, and
  // the next is still out of reach.
  const auto boxes = ParseChapterRewards("5:1,0,1|10:1,0,1|15:1,0,1");
  for (const auto& [stars, claimed, waits, hasAll] : {std::tuple(4, 0, false, false),
                                                      {7, 0, true, false},
                                                      {7, 5, false, false},
                                                      {15, 10, true, true},
                                                      {15, 15, false, true}}) {
    const BoxCount count(boxes, {.num = stars, .use_num = claimed});
    EXPECT_EQ(std::pair(count.HasWaiting(), count.hasAllStars), std::pair(waits, hasAll)) << stars;
  }
}

TEST(StageRulesTest, ThePathEndsOnTheNextStage) {
  // The number of dots is the distance over 20, rounded down, and they are spread evenly: 50 gives
  // two dots 25 apart, 100 gives five, and 19 gives none.
  EXPECT_EQ(PathDots({0, 0}, {50, 0}), (std::vector<Vector2>{{25, 0}, {50, 0}}));
  EXPECT_EQ(PathDots({10, 10}, {70, 90}).size(), 5u);
  EXPECT_TRUE(PathDots({0, 0}, {19, 0}).empty());
  EXPECT_FALSE(MapPosition("12"));
}

TEST(StageRulesTest, ATalkHasTwoHalves) {
  // Lines below 1000 form the first half and lines above it the second, each in rising order; 1000
  // itself is in neither.
  const auto sorts = [](int phase) {
    std::vector<int> kept;
    const StageTalkInfos lines{
        {.sort = 3}, {.sort = 1001}, {.sort = 1}, {.sort = 1000}, {.sort = 2}};
    for (const auto& line : StageTalkInfoList::SortStageTalkInfos(lines, phase))
      kept.push_back(line.sort);
    return kept;
  };
  EXPECT_EQ(sorts(1), (std::vector{1, 2, 3}));
  EXPECT_EQ(sorts(2), std::vector{1001});
  EXPECT_TRUE(sorts(3).empty());
}

class PveModelTest : public AppTest {
 protected:
  PveModelTest() { PutWorldTables(); }

  // The reverse begin of the list is the part just added, so the last stage lands on the same
  // record as the id.
  void StandAt(std::vector<std::pair<int, int>> parts) {
    ProtocolBuf::Resgetpart_Pb reply;
    for (const auto& [id, last] : parts) {
      reply.add_part()->set_p_id(id);
      reply.mutable_part()->rbegin()->set_last_stage(last);
    }
    model.UpdatePartModel(reply);
  }
  // Owned by the fixture, so a test starts with a fresh one; it is constructed before the tables
  // are put in place.
  PveModel model;
};

TEST_F(PveModelTest, OnlyTheNextStageIsUnlockedAndNotPassed) {
  // A chapter has six stages here: after 10106 comes 10201, and a last stage of 0 opens 10101.
  for (const auto& [last, next, locked] :
       {std::tuple(0, 10101, 10102), {10104, 10105, 10106}, {10106, 10201, 10202}}) {
    StandAt({{1, last}});
    EXPECT_TRUE(model.CheckStageUnlocked(next) && !model.CheckStagePassed(next)) << next;
    EXPECT_FALSE(model.CheckStageUnlocked(locked));
    EXPECT_EQ(model.CheckStagePassed(10101), last != 0);
    EXPECT_FALSE(model.CheckStageUnlocked(20101));
  }
}

TEST_F(PveModelTest, PartsKeepTheirOrderAndAReplayIsNoNews) {
  // Part 77 is not kept, part 3 joins through UnlockPart, and the list comes out in rising order
  // whatever the order of the reply.
  StandAt({{5, 0}, {77, 0}, {1, 10306}});
  model.UnlockPart({3, 3});
  std::vector<int> ids, news;
  for (const auto& part : model.GetPartModelListByType(PveType::Normal)) ids.push_back(part->id);
  EXPECT_EQ(ids, (std::vector{1, 3, 5}));

  Owner listener;
  listener.On(model.onLastStageChange, [&](int, int stage) { news.push_back(stage); });
  // 10101 lies behind the part's last stage, the second 30101 is a replay, and part 6 is not among
  // the player's parts, so one change is announced.
  for (const int stage : {10101, 30101, 30101, 60101}) model.PassStage(stage);
  EXPECT_EQ(news, std::vector{30101});
}

using TowerTableTest = AppTest;

TEST_F(TowerTableTest, AFoeKeepsItsCellsAsWritten) {
  std::string row = "<id>7</id>";
  for (const char* column : EightBattleFormationNpcInfo::kColumns)
    row += Format("<{0}>0.50</{0}>", column);
  PutBundle("DB", {{"eight_battle_formation_npc.xml", "<table><row>" + row + "</row></table>"}});
  // The cell is kept as text; as a number it would lose its closing zero.
  EXPECT_EQ(Find<EightBattleFormationNpcInfo>(7).value().cells.at("ballistic"), "0.50");
  EXPECT_FALSE(Find<EightBattleFormationNpcInfo>(8));
}

TEST_F(PveModelTest, TheHarderTiersKnowTheirNextStage) {
  // A last stage of 0 means none passed yet and leads to the first stage; after the sixth, 0 is
  // returned because the part has no further one.
  EXPECT_EQ(NextEliteStage(5, 0), 50101);
  EXPECT_EQ(NextEliteStage(5, 50102), 50103);
  EXPECT_EQ(NextEliteStage(5, 50106), 0);
  EXPECT_TRUE(EliteRankRewardInfoList::GetPlist(2, 2).empty());
}

}  // namespace
}  // namespace game
