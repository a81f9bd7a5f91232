/*
 * Checks the numbers behind the campaign map: the health and spirit that members keep between
 * fights, the text that reports a fight to the server, and the progress of errands, chests and
 * explorations. Most tests fill a protocol record or a task by hand and compare the derived values
 * with ones that can be worked out on paper. The two tests on members go through the shared
 * BattleModel, where a later server list replaces what was known of a card.
 */
#include "features/campaign_map/model/BattleModel.h"
#include "features/campaign_map/model/DaliyListModel.h"
#include "features/campaign_map/model/Exploration.h"
#include "support/AppTest.h"

namespace game {
namespace {

class CampaignMapTest : public AppTest {
 protected:
  CampaignMapTest() { PutWorldTables(); }
};

TEST_F(CampaignMapTest, MembersThatAreToldReplaceTheirRecordsWhole) {
  constexpr int kNotSent = -100;
  BattleModel& model = GetModel<BattleModel>();
  // Health arrives in ten-thousandths, so 5000 becomes 0.5, but a member with a use flag of 0
  // counts as unhurt. The same card is told again in each round; the last round yields 0 instead
  // of keeping the 1 before it.
  for (const auto& [isUse, red, expected] :
       {std::tuple(0, 5000, 1.f), std::tuple(1, 5000, 0.5f), std::tuple(kNotSent, 5000, 0.5f),
        std::tuple(1, 10000, 1.f), std::tuple(kNotSent, kNotSent, 0.f)}) {
    ProtocolBuf::Resupbattlemem_Pb list;
    ProtocolBuf::Battlemem& told = *list.add_battlemem();
    told.set_card_id(7), told.set_is_use(isUse), told.set_red(red), told.set_blue(40);
    model.MergeMembers(list);
    ASSERT_EQ(model.GetBattleMemList().size(), 1u);
    EXPECT_EQ(model.GetBattleMemList()[0].red, expected) << isUse << " " << red;
    EXPECT_EQ(model.GetBattleMemList()[0].blue, expected > 0 ? 40 : 0);
  }
}

TEST_F(CampaignMapTest, TheServersListLeavesTheSpiritAShareOfWhatAFightHasShown) {
  BattleModel& model = GetModel<BattleModel>();
  // The fight shows a full spirit of 100, so the 25 in the later list is read as 0.25. In the test
  // above no fight came first, and 40 stays 40.
  model.TakeWounds({{101, 0, 500, 1000, 25, 100}});
  ProtocolBuf::Resupbattlemem_Pb list;
  ProtocolBuf::Battlemem& told = *list.add_battlemem();
  told.set_card_id(101), told.set_is_use(1), told.set_red(7000), told.set_blue(25);
  model.MergeMembers(list);
  EXPECT_EQ(model.GetBattleMemList().at(0).blue, 0.25f);
}

TEST_F(CampaignMapTest, AFightIsReportedWithWhatIsLeftOnBothSides) {
  // Health is sent in ten-thousandths, 500 of 1500 giving 3333, while spirit is sent as it stands.
  // A fallen member reports zero for both.
  EXPECT_EQ(ReportOf({{101, 0, 500, 1500, 30, 100}, {102, 0, 0, 900, 0, 100}}),
            "101:3333:30|102:0:0");
  // One point of 90000 would round down to 0 and read as fallen, so a survivor reports at least 1.
  EXPECT_EQ(ReportOf({{101, 0, 1, 90000, 0, 100}}), "101:1:0");
  const NpcTeams waves{{1}, {2}, {3, 4}};
  // Waves are indexed from zero. Foe 2 still stands, so wave 1 is reported with 1/2 and 5/8 as
  // ten-thousandths. With no survivors the report moves to wave 2 with its foes untouched, and
  // after the last wave it is "0".
  EXPECT_EQ(ReportOfFoes({{2, 0, 1, 2, 5, 8}}, 1, 3, waves), "1,2:5000:6250");
  EXPECT_EQ(ReportOfFoes({}, 1, 3, waves), "2,3:10000:0|4:10000:0");
  EXPECT_EQ(ReportOfFoes({}, 2, 3, waves), "0");
}

TEST_F(CampaignMapTest, AnErrandsProgressIsOneNumberOrTwo) {
  // A single number serves as both progress and goal, and a fraction is cut off: 2.9 counts as 2.
  for (const auto& [text, done, goal] :
       {std::tuple("3:5", 3, 5), std::tuple("2", 2, 2), std::tuple("2.9:5", 2, 5)}) {
    ProtocolBuf::Erranditem record;
    record.set_e_id(2), record.set_completion_status(text);
    const DailyModel errand = DailyModel::From(record).value();
    EXPECT_EQ(std::tuple(errand.curNumber, errand.allNumber, errand.status),
              std::tuple(done, goal, 0));
  }
}

TEST_F(CampaignMapTest, ChestsAreThoseOfThePlayersLevelGroup) {
  // A group begins at its own level and lasts until the next one, so 24 is in group 1 and 25 in
  // group 25. Level 0, below the first group, falls into it.
  for (const auto& [level, group] : {std::pair(0, 1), {24, 1}, {25, 25}, {49, 25}, {90, 50}})
    EXPECT_EQ(LivenessInfoList::GetInfoByLv(level).at(0).level, group) << level;
  EXPECT_EQ((Liveness{10, {30}}).StateOf(30), Liveness::Opened);
}

TEST_F(CampaignMapTest, AMilestoneCountsOnceItIsPassed) {
  // The third numbers are minutes from the start: 30, 60 and 120.
  const ExploreTaskInfo task{.need_time = "1:0:30|2:0:60|3:0:120"};
  ProtocolBuf::Exploreitem slot;
  slot.set_begin_time(0), slot.set_end_time(7200);
  // second, stage, percent, chest
  for (const auto [second, stage, percent, chest] : {std::array{0, 0, 0, 0},
                                                     {2700, 1, 38, 1},
                                                     {3600, 1, 50, 0},
                                                     {3630, 2, 50, 2},
                                                     {7200, 3, 100, 3}}) {
    const ExploreProgress now(task, slot, second);
    EXPECT_EQ(std::tuple(now.stage, now.percent, now.chest), std::tuple(stage, percent, chest))
        << second;
  }
  EXPECT_EQ(ExploreTimeText(ExploreProgress(task, slot, -1).minutesLeft), "2小时");
}

TEST_F(CampaignMapTest, EachWantedProfessionIsMarkedOnce) {
  const Explorer general{1, 42004, 5};
  // Read from the card table, so the task asks for a profession this general really has.
  const int profession = CardModel::Make({.cardid = general.cardId})->generalInfo->profession;
  ExploreTaskInfo task{.success_rand = 10,
                       .need_lv = 5,
                       .need_card_num = 2,
                       .profession_rand = Format("{0}:7", profession),
                       .card_lv_rand = 3};
  constexpr int kOfQuality = 20;
  // The task needs two cards, so one alone has no chance. Two give 10 + 2 * 23 + 7 = 63: the
  // profession adds its 7 once though both match. Of four cards three count, giving 86, and the
  // final case stops at 100.
  EXPECT_EQ(ChanceOf(task, {general}).success, 0);
  EXPECT_EQ(ChanceOf(task, {general, general}).success, 10 + 2 * (3 + kOfQuality) + 7);
  EXPECT_EQ(ChanceOf(task, std::vector(4, general)).success, 10 + 3 * (3 + kOfQuality) + 7);
  task.success_rand = 90;
  EXPECT_EQ(ChanceOf(task, {general, general}).success, 100);
}

}  // namespace
}  // namespace game
