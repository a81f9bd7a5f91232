#include "engine/widgets/Panel.h"
#include "features/state_war/map/stateWarMapControl.h"
#include "features/state_war/map/stateWarMapEffect.h"
#include "support/PinchTest.h"

namespace game {
namespace {

class WarMapControl : public PinchTest {
 protected:
  WarMapControl() {
    map.Attach<engine::Panel>();
    map.Attach<Sprite>().SetSize(2048, 1024);
    map.Attach<TapBox>();
    control = map.Attach<stateWarMapControl>();
    control->findOver = [this](int city) { found.push_back(city); };
    Pass(0.1);
  }

  Object& map = Object::Make("Map", Engine::Get().UiRoot());
  Ref<stateWarMapControl> control;
  std::vector<int> found;
};

TEST_F(WarMapControl, FingersAndTheWheelZoomAndADragStopsAtTheEdge) {
  EXPECT_FLOAT_EQ(map.Scale().x, 0.625f);
  hand.Drag(map, {300, 100});
  EXPECT_EQ(map.Position(), Vector3(72, 0, 0));
  Pinch(map, 50, 250);
  EXPECT_FLOAT_EQ(map.Scale().x, 1);
  EXPECT_EQ(map.Position(), Vector3(0));
  Pinch(map, 250, 50);
  EXPECT_TRUE(control->Zoom());
  Service<Input>().Wheel(TestInput::SpotOf(map), 1);
  Pass(0.5);
  EXPECT_FALSE(control->Zoom());
}

TEST_F(WarMapControl, AFindArrivesOnceWhateverHappensMeanwhile) {
  control->MapZoomIn(false);
  Pass(0.1);
  control->FindCity(1, {900, -100});
  control->FindCity(2, {0, 0});
  Pass(0.6);
  control->MapZoomIn(true);
  Pass(1);
  EXPECT_EQ(found, std::vector{1});
  EXPECT_EQ(map.Position(), Vector3(-456, 100, 0));
  control->FindCity(3, {2000, -100});  // the map is at that edge already
  EXPECT_EQ(found, (std::vector{1, 3}));
}

TEST_F(WarMapControl, ASoldierRestsUnseenAtEachEndOfHisRoad) {
  Object& soldier = Object::Make("Soldier", map);
  Object::Make("Figure", soldier);
  soldier.Attach<stateWarRun>().StartRun(
      {.speed = 1, .style = Statewar_MapModel::TurnsBack, .remain = 2, .road = {{0, 0}, {100, 0}}});
  for (const auto& [seconds, isSeen, x] :
       {std::tuple(1.0, false, 0), {1.5, true, 50}, {1.5, false, 100}, {1.75, true, 20}}) {
    Pass(seconds);
    EXPECT_EQ(soldier.IsActive(), isSeen) << x;
    EXPECT_NEAR(soldier.Position().x, x, 12);
  }
}

}  // namespace
}  // namespace game
