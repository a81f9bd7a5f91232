/*
 * Plays small clips on a puppet of three objects and reads position, turn, scale and alpha after
 * steps of known length. The constructor writes the clip file first and then loads it, and every
 * test starts from that set. Most expected numbers come from straight interpolation between two
 * poses, so they can be worked out from the times in the file.
 */
#include "engine/motion/Clips.h"
#include "support/EngineTest.h"
#include "support/InSources.h"
#include "support/WrittenAssets.h"

namespace engine {
namespace {

class ClipsTest : public EngineTest {
 protected:
  ClipsTest() {
    assets.Write("Moves.xml", R"(
      <clips>
        <part name="arm" path="Body/Arm"/>
        <part name="body" path="Body"/>
        <clip name="wave" seconds="0.4" wrap="Loop">
          <pose time="0" hold="0.1" curve="0" arm="-40"/>
          <pose time="0.2" hold="0.1" curve="0" arm="40"/>
        </clip>
        <clip name="bow" seconds="0.2">
          <key part="body" time="0" curve="0" at="0,0" scale="1" alpha="1"/>
          <key part="body" time="0.2" curve="0" at="8,4" scale="2" alpha="0"/>
        </clip>
        <clip name="pose" seconds="0"><pose arm="10"/></clip>
      </clips>)");
    // An authored turn that no clip uses, so that a test can tell an untouched arm from a posed
    // one.
    arm.SetEuler({0, 0, 5});
    clips.AddSet("Moves");
  }
  /// How far the arm is turned, to the left as a positive number.
  float Arm(const Object& of) const {
    // Angles above 180 are read as negative ones: 320 becomes -40. The file counts the other way
    // round, so arm="-40" there is 40 here.
    const float turn = of.Find("Body/Arm")->Euler().z;
    return turn > 180 ? turn - 360 : turn;
  }

  WrittenAssets assets;
  // The order of these members matters, since each object is made under the one declared before
  // it.
  Object& puppet = Object::Make("puppet");
  Object& body = Object::Make("Body", puppet);
  Object& arm = Object::Make("Arm", body);
  Clips& clips = puppet.Attach<Clips>();
};

TEST_F(ClipsTest, HoldsPosesAndComesBackToTheFirst) {
  clips.Play("wave");
  struct {
    // The pose at 0 is held until 0.1, and the next is reached at 0.2, so 0.15 lies halfway
    // between 40 and -40. From 0.3 the arm returns to the first pose, and 0.55 is 0.15 of the
    // second round.
    float until, turn;
  } cases[] = {{0, 40},     {0.1f, 40}, {0.15f, 0}, {0.25f, -40},
               {0.3f, -40}, {0.35f, 0}, {0.4f, 40}, {0.55f, 0}};
  float now = 0;
  for (const auto& [until, turn] : cases) {
    if (until > now) game.Step(until - now);
    now = until;
    EXPECT_NEAR(Arm(puppet), turn, 0.01f) << "after " << until;
  }
  clips.Stop();
  game.Step(0.1);
  // The arm stays where Stop() found it. Playing on would have brought it to -40, and going back
  // to its authored turn would give 5.
  EXPECT_NEAR(Arm(puppet), 0, 0.01f);
  EXPECT_FALSE(clips.IsPlaying());
}

TEST_F(ClipsTest, EndsOnceAndGoesOnWithTheQueue) {
  clips.Play("bow");
  clips.Queue("wave");
  game.Step(0.1);
  EXPECT_NEAR(body.Position().x, 4, 0.01f);
  EXPECT_NEAR(body.Alpha(), 0.5f, 0.01f);
  EXPECT_TRUE(clips.IsPlaying("bow"));
  // This passes the end of "bow" at 0.2, so the queued clip takes over.
  game.Step(0.15);
  EXPECT_EQ(clips.Playing(), "wave");
  game.Step(0.2);
  EXPECT_EQ(body.Position(), Vector3(0));  // what the new clip does not move goes back
  EXPECT_EQ(body.Scale(), Vector3(1));
  clips.Play("bow");
  game.Step(0.2);
  EXPECT_FALSE(clips.IsPlaying());
  EXPECT_EQ(body.Position(), Vector3(8, 4, 0));  // the last pose stays
  clips.SetWrap("bow", ClipWrap::Loop);
  // Starts 0.1 into a clip of 0.2 seconds, so x is at half of 8 before any step.
  clips.Play("bow", 0.1f);
  EXPECT_NEAR(body.Position().x, 4, 0.01f);
  game.Step(0.2);
  EXPECT_TRUE(clips.IsPlaying("bow"));
}

TEST_F(ClipsTest, FadesFromThePoseThatItFinds) {
  clips.Play("pose");
  EXPECT_NEAR(Arm(puppet), -10, 0.01f);
  clips.CrossFade("wave", 0.1f);
  game.Step(0.05);
  // Halfway through the fade from -10 to 40. The call below must not start it again, or the next
  // step would end at 27.5 instead of 40.
  EXPECT_NEAR(Arm(puppet), 15, 0.01f);
  clips.CrossFade("wave", 0.1f);  // plays already
  game.Step(0.05);
  EXPECT_NEAR(Arm(puppet), 40, 0.01f);
}

TEST_F(ClipsTest, RunsOnGameTimeAtItsSpeed) {
  clips.Play("bow");
  clips.SetSpeed("bow", 0.5f);
  game.Time().SetTimeScale(2);
  // 0.1 seconds at time scale 2 and speed 0.5 move the clip by 0.1, which is half its length.
  game.Step(0.1);
  EXPECT_NEAR(body.Position().x, 4, 0.01f);
  clips.SetAllSpeeds(0);
  game.Step(1);
  EXPECT_NEAR(body.Position().x, 4, 0.01f);
  EXPECT_EQ(clips.Length("bow"), 0.2f);
}

TEST_F(ClipsTest, StartsAnewWhenShownAgain) {
  clips.Play("bow");
  game.Step(0.1);
  puppet.SetActive(false);
  puppet.SetActive(true);
  EXPECT_EQ(body.Position().x, 0);
  game.Step(0.1);
  EXPECT_NEAR(body.Position().x, 4, 0.01f);
}

TEST_F(ClipsTest, ACopyStandsAsAuthored) {
  clips.Play("wave");
  game.Step(0.05);
  // The wave holds the puppet's arm at 40 by now, but the copy gets the authored 5. Its clips then
  // move its own arm and leave the puppet's alone.
  Object& copy = puppet.Copy();
  EXPECT_NEAR(Arm(copy), 5, 0.01f);
  EXPECT_FALSE(copy.Get<Clips>()->IsPlaying());
  copy.Get<Clips>()->Play("pose");
  EXPECT_NEAR(Arm(copy), -10, 0.01f);
  EXPECT_NEAR(Arm(puppet), 40, 0.01f);
}

TEST_F(ClipsTest, AMissingClipIsLoggedOnce) {
  clips.Play("wave");
  clips.Play("fly");
  clips.Queue("fly");
  EXPECT_EQ(clips.Length("fly"), 0);
  EXPECT_FALSE(clips.Has("fly"));
  EXPECT_TRUE(clips.IsPlaying("wave"));
  // Four calls name the unknown clip, but only one warning is due, and the clip that plays goes
  // on.
  EXPECT_EQ(warnings.size(), 1u);
}

TEST_F(ClipsTest, TellsWhatIsWrongInAFile) {
  assets.Write("Odd.xml", R"(<clips>
      <clip name="a" seconds="1">
        <pose tail="3"/>
        <key part="tail" at="1,1"/>
      </clip></clips>)");
  assets.Write("Skin.xml", "<skin/>");
  // A file with faulty entries still loads and reports each with its line, whereas a wrong root
  // element makes Load() fail.
  EXPECT_TRUE(ClipSet::Load("Odd"));
  EXPECT_FALSE(ClipSet::Load("Skin"));
  EXPECT_EQ(TakeErrors(),
            (std::vector<std::string>{"Odd.xml:3: no part can be turned by tail=\"3\"",
                                      "Odd.xml:4: unknown part \"tail\"", "Skin holds no clips"}));
}

TEST_F(ClipsTest, TheClipsOfGeneralsCanBeRead) {
  Resources::SetFolder(InSources("assets"));
  clips.AddSet("GAni/General");
  for (const char* name : {"idle", "run", "attack", "hurt", "cheer", "dead"}) {
    // A missing clip has length 0, so this also proves that each one exists.
    EXPECT_GT(clips.Length(name), 0.3f) << name;
  }
}

}  // namespace
}  // namespace engine
