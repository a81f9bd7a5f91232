#include "engine/widgets/Panel.h"
#include "features/campaign_map/run/BoxBattleMap.h"
#include "features/campaign_map/run/LogicBattleRobot.h"
#include "features/shared/growth/ProcessBarTween.h"
#include "support/PinchTest.h"

namespace game {
namespace {

using CampaignMapView = PinchTest;

TEST_F(CampaignMapView, OnlyTheZoomedMapIsDraggedAndFollowsTheWalker) {
  constexpr float kOverview = 1136 / 1500.f;
  Object& map = Object::Make("Map", Engine::Get().UiRoot());
  map.Attach<engine::Panel>();
  map.Attach<Sprite>().SetSize(1500, 840);
  map.Attach<TapBox>();
  BattleMapControl& control = map.Attach<BattleMapControl>();
  Pass(0.6);
  EXPECT_FLOAT_EQ(map.Scale().x, kOverview);
  hand.Drag(map, {-300, 0});
  control.SetCurrentPosByPos({50, 20});
  EXPECT_EQ(map.Position(), Vector3(0));

  Pinch(map, 50, 250);
  EXPECT_FLOAT_EQ(map.Scale().x, 1);
  hand.Drag(map, {-300, 150});
  EXPECT_EQ(map.Position(), Vector3(-182, 100, 0));
  control.SetCurrentPosByPos({50, 20});
  EXPECT_EQ(map.Position(), Vector3(-50, -20, 0));
  Pinch(map, 250, 50);
  EXPECT_FLOAT_EQ(map.Scale().x, kOverview);
  EXPECT_EQ(map.Position(), Vector3(0));

  for (const auto& [notches, scale] : {std::pair(1.f, 1.f), {-1.f, kOverview}}) {
    Service<Input>().Wheel(TestInput::SpotOf(map), notches);
    Pass(0.6);
    EXPECT_FLOAT_EQ(map.Scale().x, scale);
  }
}

TEST_F(CampaignMapView, ABarFillsByATenthEachFrameAndEndsOneFrameLater) {
  Object& object = Object::Make("Bar", Engine::Get().UiRoot());
  ProgressBar& bar = object.Attach<ProgressBar>();
  ProcessBarTween& filler = object.Attach<ProcessBarTween>();
  int ends = 0;
  filler.PlayBack = [&] { ++ends; };
  bar.SetValue(0.5f);
  Pass(0.1);
  filler.PlayAdd(0.2f, 0);
  for (const auto& [value, ended] : {std::pair(0.6f, 0), {0.7f, 0}, {0.7f, 1}, {0.7f, 1}}) {
    game.Step();
    EXPECT_FLOAT_EQ(bar.Value(), value);
    EXPECT_EQ(ends, ended);
  }
  bar.SetValue(1);
  filler.PlayAdd(0.2f, 0);
  EXPECT_EQ(ends, 2);
}

TEST_F(CampaignMapView, AStepThatWaitedIsDroppedWhenTheAutoModeBeginsAnew) {
  LogicBattleRobot& robot = LogicBattleRobot::GetInstance();
  int steps = 0;
  const auto wait = [&] { LogicBattleRobot::AfterPause(robot, [&] { ++steps; }); };
  robot.RobotStart();
  wait();
  robot.RobotStop(false);
  robot.RobotStart();
  Pass(LogicBattleRobot::Pause() + 0.1);
  EXPECT_EQ(steps, 0);
  wait();
  Pass(LogicBattleRobot::Pause() + 0.1);
  EXPECT_EQ(steps, 1);
}

}  // namespace
}  // namespace game
