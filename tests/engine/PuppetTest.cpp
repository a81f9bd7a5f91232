/*
 * Checks how a puppet is turned, dressed and drawn. The fixture builds a new General away from the
 * origin for each test, and the tests read the world positions of its parts, the files its parts
 * show and the state of its material. Where the hand lies beside the figure tells a mirrored
 * puppet from a plain one.
 */
#include "engine/draw/Drawing.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/PuppetPart.h"
#include "engine/skins/Skin.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class PuppetTest : public EngineTest {
 protected:
  // Has to stay above puppet, which is initialised from it.
  Object& unit = *Skin::Make("Puppets/General", game.Root3D(), {10, 0, 3});
  Puppet& puppet = *unit.Get<Puppet>();

  float HandX() const { return puppet.Point(3)->WorldPosition().x - unit.WorldPosition().x; }
};

TEST_F(PuppetTest, FacesTheViewerAndIsMirroredWhileItPointsLeft) {
  const float drawn = HandX();
  EXPECT_NEAR(drawn, 0.285f, 0.001f);
  // Yaws from 0 to 180 show the figure as drawn and the other half mirrors it: 190 is the same as
  // -170. Going back to -90 and then to 1 shows that the state follows the turns both ways.
  struct {
    float yaw;
    bool mirrored;
  } cases[] = {{90, false},  {-90, true}, {180, false}, {0, false},
               {170, false}, {190, true}, {-90, true},  {1, false}};
  for (const auto& [yaw, mirrored] : cases) {
    unit.SetEuler({0, yaw, 0});
    EXPECT_EQ(puppet.IsMirrored(), mirrored) << yaw;
    EXPECT_NEAR(HandX(), mirrored ? -drawn : drawn, 0.001f) << yaw;
    EXPECT_NEAR(puppet.Point(3)->WorldPosition().z, 3, 0.001f) << yaw;
  }
}

TEST_F(PuppetTest, StaysUprightBelowWhateverTurnsAndGrows) {
  Object& holder = Object::Make("holder", game.UiRoot());
  holder.SetEuler({-8, 0, 0});
  unit.PutUnder(holder);
  unit.SetScale(100);
  unit.SetEuler({0, 180, 0});
  // The holder leans by 8 degrees, yet foot and head must share one z, so the lean has to be
  // undone.
  const Vector3 foot = unit.WorldPosition(), head = unit.Find("Figure/HeadDummy")->WorldPosition();
  EXPECT_NEAR(head.y - foot.y, 213.75f, 0.01f);
  EXPECT_NEAR(head.z - foot.z, 0, 0.01f);
  Object& copy = unit.Copy();
  copy.SetEuler({0, 270, 0});
  EXPECT_LT(copy.Get<Puppet>()->Point(3)->WorldPosition().x, copy.WorldPosition().x);
}

TEST_F(PuppetTest, IsDressedBySettings) {
  const auto file = [&](const char* part) {
    return unit.Find(std::string("Figure/Lean/Torso/") + part)->Get<PuppetPart>()->File();
  };
  EXPECT_EQ(file("Head"), "kit/puppet/head-plume");
  puppet.SetHead("scholar");
  puppet.SetBody("robe");
  puppet.SetCape(false);
  puppet.SetWeapon("fan");
  EXPECT_EQ(file("Head"), "kit/puppet/head-scholar");
  EXPECT_EQ(file("ArmB"), "kit/puppet/sleeve-back");
  EXPECT_EQ(file("Cape"), "");
  EXPECT_EQ(file("ArmF/Weapon1/Weapon"), "kit/puppet/fan");
}

TEST_F(PuppetTest, SharesItsMaterialUntilItAsksForItsOwn) {
  Puppet& other = *Skin::Make("Puppets/General", game.Root3D())->Get<Puppet>();
  puppet.SharedMaterial().queue = 3010;
  EXPECT_EQ(other.Queue(), 3010);
  Material& own = puppet.OwnMaterial();
  own.look = *Look::ByShaderName("Custom/Transparent");
  own.SetNumber("_Alpha", 0.25f);
  EXPECT_EQ(own.Tint().a, 0.25f);
  EXPECT_EQ(other.GetMaterial().Tint().a, 1);
  // _Alpha was set to 0.25, but without this look the tint no longer takes its alpha from it.
  own.look = {};
  EXPECT_EQ(own.Tint().a, 1);
  EXPECT_EQ(puppet.Queue(), 3010);
}

}  // namespace
}  // namespace engine
