/*
 * Runs particle effects, paused clips and joined shapes against simulated time. Effects are made
 * from skins under the UI root, and the game is then stepped by hand, so an age or a finished
 * tween follows from the step length times the count: 0.025 × 20 is half a second. The shape test
 * needs no time and looks only at points and materials.
 */
#include "engine/draw/Drawing.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Shape.h"
#include "engine/motion/Tween.h"
#include "engine/skins/Skin.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class ParticlesTest : public EngineTest {
 protected:
  Ref<Object> Make(const std::string& effect) {
    return Skin::Make("Effects/" + effect, game.UiRoot());
  }
};

TEST_F(ParticlesTest, HidingAndShowingInOneCallBeginsAnew) {
  struct Waiter : Component {};
  const Ref<Object> effect = Make("Petals");
  const Ref<Particles> petals = effect->Get<Particles>();
  Waiter& waiter = effect->Attach<Waiter>();
  bool called = false;
  // Two waits of the same length on one component tell timers and routines apart: hiding ends the
  // routine, while the timer runs on and fires after 0.5 + 0.5 + 4 = 5 seconds. The one-second
  // tween survives the hiding too.
  waiter.After(5, [&] { called = true; });
  const RoutineHandle routine = waiter.Start([]() -> Routine { co_await Seconds(5); });
  Tween::Grow(*effect, Vector3(2), {.seconds = 1});
  game.Step(0.025, 20);
  EXPECT_NEAR(petals->Age(), 0.5f, 0.001f);

  effect->SetActive(false);
  effect->SetActive(true);
  EXPECT_EQ(petals->Age(), 0);
  EXPECT_FALSE(routine.IsRunning());
  game.Step(0.025, 20);
  EXPECT_EQ(effect->Scale().x, 2);
  game.Step(0.025, 160);
  EXPECT_TRUE(called);
}

TEST_F(ParticlesTest, OneShotsDieAndLoopsGoOn) {
  const Ref<Object> burst = Make("Burst"), glow = Make("Glow");
  const auto alive = [](const Object& effect) {
    return std::ranges::any_of(effect.Below<Particles>(),
                               [](const auto& one) { return one->IsAlive(); });
  };
  // The checks fall at 0.2, 1.2 and 11.2 seconds.
  game.Step(0.025, 8);
  EXPECT_TRUE(alive(*burst));
  game.Step(0.025, 40);
  EXPECT_FALSE(alive(*burst));
  game.Step(0.025, 400);
  EXPECT_TRUE(alive(*glow));
  EXPECT_LT(glow->Get<Particles>()->Count(), 5);
}

TEST_F(ParticlesTest, PauseStopsEverythingBelow) {
  Object& fight = Object::Make("fight", game.UiRoot());
  const Ref<Object> effect = Skin::Make("Effects/Petals", fight);
  const Ref<Clips> clips = Skin::Make("Puppets/General", fight)->Get<Clips>();
  game.Step(0.025, 4);
  PauseBelow(fight);
  game.Step(0.025, 4);
  // The four steps under pause add nothing, so the age is still 4 × 0.025.
  EXPECT_NEAR(effect->Get<Particles>()->Age(), 0.1f, 0.001f);
  EXPECT_EQ(clips->Speed("idle"), 0);
  GoOnBelow(fight);
  game.Step(0.025, 4);
  EXPECT_NEAR(effect->Get<Particles>()->Age(), 0.2f, 0.001f);
  EXPECT_EQ(clips->Speed("idle"), 1);
}

TEST_F(ParticlesTest, StartSizeAndColorCanBeChanged) {
  const Ref<Particles> petals = Make("Petals")->Get<Particles>();
  EXPECT_EQ(petals->StartSize(), 20);
  petals->SetStartSize(petals->StartSize() * 4);
  EXPECT_EQ(petals->StartSize(), 80);
  petals->SetStartColor({2, 1, 1, 1});
  EXPECT_EQ(petals->StartColor().r, 2);
}

TEST_F(ParticlesTest, EveryEffectCanBeDrawn) {
  for (const char* name : {"Burst", "Petals", "Dust", "Glow"}) ASSERT_TRUE(Make(name)) << name;
  game.Step(0.025, 8);
  EXPECT_FALSE(game.Service<Drawing>().Picture().empty());
}

TEST_F(ParticlesTest, ShapesJoinIntoOneWithTheirMaterials) {
  Object& ground = Object::Make("ground", game.Root3D());
  Shape& all = ground.Attach<Shape>();
  for (float x : {1.0f, 5.0f}) {
    Object& tile = Object::Make("tile", ground);
    tile.SetPosition({x, 0, 0});
    Shape& shape = tile.Attach<Shape>();
    shape.MakeRectangle({2, 2});
    shape.OwnMaterial().pictureOffset = {x, 0};
  }
  all.Join();
  // The differing picture offsets keep the two materials apart. Points are in the ground's space:
  // the second tile is centred on x = 5 and 2 wide, so its first corner is at 4. Joining also
  // switches the source tiles off.
  ASSERT_EQ(all.MaterialCount(), 2);
  EXPECT_EQ(all.Points(1)[0], Vector3(4, -1, 0));
  EXPECT_EQ(all.GetMaterial(1).pictureOffset.x, 5);
  EXPECT_FALSE(ground.Child(0)->IsActive());
  auto points = all.Points();
  for (Vector3& point : points) point.z = 7;
  all.SetPoints(points);
  EXPECT_EQ(all.Points()[3], Vector3(2, -1, 7));
}

}  // namespace
}  // namespace engine
