#include "app/time/ClockText.h"
#include "engine/text/Format.h"
#include "support/AppTest.h"

namespace game {
namespace {

class TimeTest : public AppTest {
 protected:
  TimeMgr& clock = Service<TimeMgr>();
  struct : Owner {
  } owner;

  /// Beats of a timer as "t" and its end as "c", with the game time of each.
  std::string Beats(Timer& timer, double seconds) {
    std::string notes;
    const auto note = [&](const char* what) {
      notes += Format("{0}{1:0.0} ", what, Time().GameTime());
    };
    Listeners listeners(owner);
    listeners.On(timer.onTimer, [&] { note("t"); });
    listeners.On(timer.onTimerComplete, [&] { note("c"); });
    game.Step(0.025, int(seconds / 0.025 + 0.5));
    listeners.Clear();
    return notes;
  }
};

TEST_F(TimeTest, TheServersClockRunsWithTheDevices) {
  game.Time().SetDeviceTime(1'700'000'000);  // 22:13:20 UTC on 14 November 2023
  EXPECT_EQ(ServerNow(), 1'700'000'000);
  clock.SetServerTime(1'700'000'010.5);
  game.Step(0.25, 4);
  EXPECT_EQ(ServerNow(), 1'700'000'011);
  EXPECT_EQ(clock.ServerWallTime().Text(), "2023-11-15 06:13:31");
  EXPECT_EQ(ServerNow() - 1'700'000'001, 10);
}

TEST_F(TimeTest, CallsAtPointsOfTheServersCalendar) {
  game.Time().SetDeviceTime(1'699'977'597);  // three seconds before midnight of the server
  std::string told;
  clock.OnTimePoint(owner, {.hour = {{0}}, .minute = {{0}}, .second = {{0}}}, [&] { told += "d"; });
  clock.OnTimePoint(owner, {.minute = {{0}}}, [&] { told += "m"; });
  clock.OnTimePoint(owner, {.minute = TimePoint::Numbers(std::in_place)}, [&] { told += "x"; });
  clock.OnTimePoint(owner, {.second = {{58, 1}}}, [&] { told += "s"; }).End();
  game.Step(0.9, 3);
  EXPECT_EQ(told, "");
  game.Step(0.9, 3);
  EXPECT_EQ(told, "dmmm") << "each second once, even when a frame skips one";
  game.Step(20 * 3600.0);
  EXPECT_EQ(told, "dmmmm") << "after a long sleep each missed point comes once";
  game.Step(5 * 3600.0);
  EXPECT_EQ(told, "dmmmmmd");
  clock.SetServerTime(1'699'977'599 + 86400 * 3.0);
  game.Step(0.001);
  EXPECT_EQ(told, "dmmmmmd") << "a corrected clock is no time that went by";
}

TEST_F(TimeTest, ATimerCountsIntervals) {
  Timer timer(1, 3);
  timer.Play(0);
  EXPECT_EQ(Beats(timer, 4), "t1.0 t2.0 t3.0 c3.0 ");
  EXPECT_TRUE(timer.IsComplete());
  timer.Play(2.5);
  EXPECT_EQ(Beats(timer, 1), "t4.5 c4.5 ");
  timer.Play(5);
  EXPECT_EQ(Beats(timer, 2), "");
  EXPECT_TRUE(timer.IsComplete());

  timer.ResetPlay();
  game.Step(0.1, 4);
  timer.Stop();
  game.Step(0.1, 10);
  EXPECT_NEAR(timer.Elapsed(), 0.4, 1e-6);
  timer.Play();
  EXPECT_EQ(Beats(timer, 1), "t9.0 ");
  EXPECT_NEAR(timer.Elapsed(), 1.4, 1e-6);
}

TEST_F(TimeTest, ATimerFollowsTheSpeedOfTheGame) {
  Timer timer(1, 0);
  timer.Play(0);
  Time().SetTimeScale(0);
  EXPECT_EQ(Beats(timer, 3), "");
  Time().SetTimeScale(2);
  EXPECT_EQ(Beats(timer, 1), "t1.0 t2.0 ");
}

TEST_F(TimeTest, AHandlerThatResetsItsTimerKeepsItFromCompleting) {
  Timer timer(0.5, 1);
  owner.On(timer.onTimer, [&] { timer.Reset(); });
  timer.Play(0);
  EXPECT_EQ(Beats(timer, 1), "t0.5 ");
  EXPECT_EQ(timer.Count(), 0);
}

TEST_F(TimeTest, AReturnedTimerIsLentAgainWithoutItsListeners) {
  Timer& timer = clock.BorrowTimer(1, 0);
  int beats = 0;
  owner.On(timer.onTimer, [&] { ++beats; });
  timer.Play(0);
  clock.ReturnTimer(timer);
  clock.ReturnTimer(timer);
  Timer& again = clock.BorrowTimer(0.5, 2);
  EXPECT_EQ(&again, &timer);
  EXPECT_NE(&clock.BorrowTimer(1, 0), &timer);
  EXPECT_FALSE(again.IsRunning());
  again.Play(0);
  game.Step(1);
  EXPECT_EQ(beats, 0);
}

TEST_F(TimeTest, TextsOfTimes) {
  PutBundle("ClientDB", {{"localization.txt", "37=天\n47=时\n3612=分\n48=秒"}});
  EXPECT_EQ(ClockText(3725), "01:02:05");
  EXPECT_EQ(ClockText(35999), "09:59:59");
  EXPECT_EQ(ClockText(360000), "100:00:00");
  EXPECT_EQ(ClockText(-5), "00:00:00");
  EXPECT_EQ(DayText(90061), "1天01时01分01秒");
  EXPECT_EQ(DayText(61), "00时01分01秒");
  EXPECT_EQ(LocalDate(0), "1970-01-01 08:00:00");
}

TEST_F(TimeTest, AHandlerMayFreeItsTimer) {
  auto timer = std::make_unique<Timer>(0.5, 1);
  bool completed = false;
  owner.On(timer->onTimer, [&] { timer.reset(); });
  owner.On(timer->onTimerComplete, [&] { completed = true; });
  timer->Play(0);
  game.Step(1);
  EXPECT_FALSE(timer);
  EXPECT_FALSE(completed);
}

}  // namespace
}  // namespace game
