/*
 * Checks which alarms are handed to the device when the game is paused. The fixture sets up the
 * texts, the rules for regaining action points and a player, then enters the game through
 * LogicNotification. GoAway pauses the game and reads the alarms from the recording host as
 * seconds from now, keyed by their id; resuming must remove them.
 */
#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "engine/host/RecordingHost.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"
#include "ui/common/LogicNotification.h"

namespace game {
namespace {

using Alarms = std::map<int, double>;  // seconds until each one

/// A player whose game goes to the background. The device's clock shows 20:26:40 of 2020-09-13.
class RemindersTest : public AppTest {
 protected:
  RemindersTest() {
    AppData::Get().productName = "三国";
    PutBundle("ClientDB", {{"config.xml", R"(<t>
      <row><name>notification_100</name><value>探索</value></row>
      <row><name>notification_200</name><value>押运</value></row>
      <row><name>notification_300</name><value>求贤</value></row>
      <row><name>notification_400</name><value>体力</value></row>
      <row><name>notification_500</name><value>用膳</value></row></t>)"}});
    PutBundle("DB", {{"config.xml", R"(<t>
      <row><name>add_action_interval</name><value>300</value></row>
      <row><name>action_interval_add_num</name><value>1</value></row>
      <row><name>day_action_info</name><value>12:14:1:0:50|21:23:1:0:50</value></row></t>)"},
                     {"user_lv.xml", "<t/>"}});
    level.maxAction = 100;
    // The model keeps a pointer to the fixture's own `level`, which must stay alive as long as the
    // model uses it.
    user.crtLvInfo = &level;
    user.action = 80;
    GetLogic<LogicNotification>().EnterGame();
  }

  Alarms GoAway() {
    game.TellPaused(true);
    Alarms seconds;
    for (const auto& [id, alarm] : host().alarms) seconds[id] = alarm.seconds;
    return seconds;
  }
  static RecordingHost& host() { return static_cast<RecordingHost&>(Host::Get()); }

  // This is 12:26:40 in UTC, so the device's clock in these tests is eight hours ahead.
  const int now = 1'600'000'000;
  UserLvInfo level;
  UserModel& user = GetModel<UserModel>();
};

TEST_F(RemindersTest, WhatBecomesReadyIsReminded) {
  // Each exploration gets an alarm of its own, 101 and 102. Action needs 100 - 80 = 20 points at
  // 300 seconds each, which makes 6000 for alarm 400.
  user.dicExploreTime = std::map<int, int>{{3, now + 50}, {4, now + 70}};
  user.carry_end_time = now + 90;
  Service<FreeDrawClock>().secondsLeft = [] { return 700; };
  // The window of 12 o'clock is over; that of 21 o'clock opens in 2000 seconds.
  EXPECT_EQ(GoAway(),
            (Alarms{{101, 50}, {102, 70}, {200, 90}, {300, 700}, {400, 6000}, {512, 2000}}));
  game.TellPaused(false);
  EXPECT_EQ(host().alarms.size(), 0u);
}

TEST_F(RemindersTest, NoReminderComesTooEarly) {
  // One missing point would be regained in 300 seconds, and the transport ended 5 seconds ago.
  // Both alarms are put off to the minimum of 600, while the one at 2000 stays as it is.
  user.action = 99;
  user.carry_end_time = now - 5;
  GetModel<UserHintModel>().Set(hintLuckyCard, true);
  EXPECT_EQ(GoAway(), (Alarms{{200, 600}, {300, 600}, {400, 600}, {512, 2000}}));
}

TEST_F(RemindersTest, AfterALogoutThereAreNone) {
  Service<LogicMgr>().Destroy();
  game.Step();
  GetLogic<LogicNotification>().EnterGame();
  EXPECT_EQ(GoAway(), Alarms());
}

}  // namespace
}  // namespace game
