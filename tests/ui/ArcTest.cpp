/*
 * Throws an object along an arc in steps of 0.1 seconds and asks where it is on the way, at the
 * goal and after it has vanished.
 */
#include "support/EngineTest.h"
#include "ui/motion/TweenPositionArc.h"

namespace game {
namespace {

class ArcTest : public EngineTest {
 protected:
  Object& At(Vector3 place) {
    Object& object = Object::Make("thing");
    object.SetPosition(place);
    return object;
  }
  Ref<Object> Throw(Object& from, Object& to) {
    Object& coin = At({});
    auto& flight = coin.Attach<TweenPositionArc>();
    flight.from = from;
    flight.to = to;
    return coin;
  }
};

TEST_F(ArcTest, AThingFliesForASecondAndIsGone) {
  const Ref<Object> coin = Throw(At({0, 0, 0}), At({10, 0, 0}));
  game.Step(0.1);
  for (int i = 0; i < 5; ++i) game.Step(0.1);
  const Vector3 halfWay = coin->WorldPosition();
  // Both ends have y 0, so a height shows the arc.
  EXPECT_GT(std::abs(halfWay.y), 0.01f) << "not in a straight line";
  // Brings the time from 0.6 to 1.2 seconds: the flight is over, yet the coin still stands at its
  // goal before it goes.
  for (int i = 0; i < 6; ++i) game.Step(0.1);
  EXPECT_TRUE(SamePoint(coin->WorldPosition(), {10, 0, 0}));
  for (int i = 0; i < 4; ++i) game.Step(0.1);
  EXPECT_FALSE(coin);
}

TEST_F(ArcTest, AThingThatIsThereAlreadyOnlyVanishes) {
  Object& place = At({3, 4, 0});
  const Ref<Object> coin = Throw(place, place);
  game.Step(0.1);
  EXPECT_TRUE(SamePoint(coin->WorldPosition(), {3, 4, 0}));
  for (int i = 0; i < 4; ++i) game.Step(0.1);
  EXPECT_FALSE(coin);
}

}  // namespace
}  // namespace game
