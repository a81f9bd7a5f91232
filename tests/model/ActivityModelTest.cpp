/*
 * Feeds the activity model with lists as the server would send them and checks what it concludes:
 * whether an activity runs at a given server time, how much it raises an income, and which entries
 * count as new. Tell builds one reply and hands it over, so successive calls play successive
 * server lists. Refusals arrive through an event and are kept as text numbers.
 */
#include "features/activities/model/ActivityModel.h"
#include "model/PlayerTest.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserHintModel.h"

namespace game {
namespace {

class ActivityModelTest : public PlayerTest {
 protected:
  // The defaults give a window from 1000 to 2000, so a test spells out just the id and what
  // matters to it.
  struct Told {
    ActivityId id;
    std::string value = "";
    int start = 1000, end = 2000;
  };

  ActivityModelTest() {
    // Each table lists a single activity, so a newly arrived one can be traced to the list it
    // belongs to.
    const auto hub = [](int activity) {
      return Format(
          "<t><row><id>1</id><name>n</name><sort>1</sort><activityid>{0}</activityid></row></t>",
          activity);
    };
    PutBundle("ClientDB", {{"wealReward.xml", hub(15)}, {"revenueReward.xml", hub(9)}});
    listener.On(model.onRefusal, [this](TextId<> text) { refusals.push_back(text.number); });
  }
  void Tell(const std::vector<Told>& events) {
    Resactivity_Pb reply;
    for (const Told& told : events) {
      Activity& event = *reply.add_activity();
      event.set_a_id(int(told.id));
      event.set_value(told.value);
      event.set_start_time(told.start);
      event.set_end_time(told.end);
    }
    model.UpdateActivityList(&reply);
  }

  ActivityModel& model = GetModel<ActivityModel>();
  std::vector<int> refusals;
};

TEST_F(ActivityModelTest, TheFirstRecordRunsFromItsStartUntilBeforeItsEnd) {
  // The second record would run from 0 to 9000, but the first one's window decides, even when the
  // check asks for the second one's value, 100102. The start belongs to the window and the end
  // does not.
  Tell({{ActivityId::Expedition, "100101"}, {ActivityId::Expedition, "100102", 0, 9000}});
  for (const auto& [now, runs] :
       {std::pair(999, false), {1000, true}, {1999, true}, {2000, false}}) {
    Service<TimeMgr>().SetServerTime(now);
    EXPECT_EQ(model.CheckActivityActive(ActivityId::Expedition, true), runs) << now;
    EXPECT_EQ(model.CheckActivityActive(ActivityId::Expedition, 100102, true), runs) << now;
  }
  // This activity was not in the list and still counts as running.
  EXPECT_TRUE(model.CheckActivityActive(ActivityId::KingRiches, 5, true));
  EXPECT_TRUE(refusals.empty());
  EXPECT_FALSE(model.CheckActivityActive(ActivityId::Expedition, 100103, true));
  // The last argument decides whether a refusal is announced: the failed checks above pass true
  // and stay silent, this one passes false and yields text 221.
  EXPECT_FALSE(model.CheckActivityActive(ActivityId::DailyExpedition, 100101, false));
  EXPECT_EQ(refusals, std::vector{221});
}

TEST_F(ActivityModelTest, AnIncomeIsRaisedByTheFirstEntryThatBeginsWithItsKey) {
  // The number after the key is added to a factor of one: 7 coins become 14 with "battle:1" and 21
  // with "battle_x:2", whose key merely begins with "battle". An entry without a number, or for
  // another income, leaves 7.
  for (const auto& [value, count] : {std::pair("treasure:0.5|battle:1", 14),
                                     {"battle_x:2", 21},
                                     {"treasure:0.5", 7},
                                     {"battle", 7}}) {
    Tell({{ActivityId::IncomeAddition, value}});
    Items items{{ItemType::Coin, 0, 7}};
    model.AffectItemDatas_19(ActivityAddBuffDef::battle, items);
    EXPECT_EQ(items[0].num, count) << value;
  }
}

TEST_F(ActivityModelTest, OnlyWhatALaterListBringsIsMarkedNew) {
  Tell({{ActivityId::Login}});
  // The first list serves as the baseline, so nothing in it is marked. Login is known when the
  // second list repeats it, and the newcomer alone is reported.
  EXPECT_TRUE(model.NewWealList.empty());
  Tell({{ActivityId::Login}, {ActivityId::OncePayReward}});
  EXPECT_TRUE(model.NewWealList.empty());
  EXPECT_EQ(model.NewRevenueList, std::vector{1});
  EXPECT_TRUE(hints[hintRevenueReward]);
  // A null list is accepted and removes the earlier mark.
  model.UpdateActivityList(nullptr);
  EXPECT_TRUE(model.NewRevenueList.empty());
}

}  // namespace
}  // namespace game
