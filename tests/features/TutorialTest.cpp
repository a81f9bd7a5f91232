/*
 * Runs small guide scripts through LogicGuide and checks how steps, events and actions work
 * together. Run starts a script, events move it from step to step by their go numbers, and
 * SaveStep leaves a mark in the user model that tells which step was reached. A jump past the last
 * step ends the guide, so several scripts use it as their normal finish.
 */
#include "battle/BattleScreenTest.h"
#include "engine/storage/Resources.h"
#include "features/home/LogicGuide.h"
#include "features/home/hall/SceneWillOpen.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "support/WrittenAssets.h"
#include "ui/buttons/GuideButton.h"

namespace game {
namespace {

class TutorialTest : public ScreenTest {
 protected:
  /// Runs the steps as a guide before the registration, which sends nothing.
  static LogicGuide& Run(const std::string& steps) {
    GetModel<UserModel>().lv = 1;
    auto& guide = GetLogic<LogicGuide>();
    // The level set above matches the guide's lv, and the steps are wrapped so that a test writes
    // only what it is about.
    guide.StartGuide(*Xml::Parse("<g><guide id='0' lv='1'>" + steps + "</guide></g>"), true);
    return guide;
  }
  // Holds the number given to the last SaveStep action.
  static int SavedStep() { return GetModel<UserModel>().guideStepId; }
};

TEST_F(TutorialTest, EveryShippedGuideCanBeRead) {
  for (int country = 0; country <= 3; ++country) {
    const auto script = Resources::ReadXml(Format("Game/Guide/Guides_{0}", country));
    ASSERT_TRUE(script) << country;
    // Parsing throws on a script it cannot read, so every guide of each country file is tried.
    for (const Xml& guide : script->Children("guide")) EXPECT_NO_THROW(GuideInfo::Parse(guide));
  }
}

TEST_F(TutorialTest, AnEventOfTheWholeGuideWinsAndAJumpBeyondTheEndFinishes) {
  LogicGuide& guide = Run(R"(<init><event type="Ping" go="9"/></init>
      <step id="1"><event type="Ping" data="0" go="10"/><event type="Ping" go="7"/></step>
      <step id="7"><action type="SaveStep" args="7"/></step>
      <step id="9"><action type="SaveStep" args="9"/><event type="Pong" go="10"/></step>)");
  // Three events answer to Ping, and the one from init wins: the guide goes to 9, not to 10 or 7.
  // Pong then jumps to 10, past the last step, which finishes guide 0 and moves guideId on to 1.
  TellGuide("Ping");
  EXPECT_EQ(SavedStep(), 9);
  TellGuide("Pong");
  EXPECT_FALSE(guide.IsRunning());
  EXPECT_EQ(GetModel<UserModel>().guideId, 1);
}

TEST_F(TutorialTest, ALockWaitsForItsButtonAndPutsItBack) {
  Run(R"(<step id="1"><action type="HighLightBtnLock" args="100"/><event type="Go" go="2"/></step>)");
  Object& bar = Object::Make("Bar", Engine::Get().UiRoot());
  Object& button = Object::Make("Button", bar);
  Object& neighbour = Object::Make("Neighbour", bar);
  bar.Attach<Grid>();
  Pass(0.1);
  // The step is already running when its button is registered, so the lock has to pick it up
  // later.
  GuideButtons::All().RegisteBtn(BtnId::Formation_Fight, button);
  Pass(0.1);
  EXPECT_EQ(button.Parent()->Name(), "GuideBtnLock");
  // The grid is laid out while the button is away and may move the neighbour into its place. On
  // its return the button must be first again, both among the children and in position.
  LayOutAgain(bar);
  TellGuide("Go");
  EXPECT_EQ(bar.Child(0)->Name(), "Button");
  EXPECT_LT(button.Position().x, neighbour.Position().x);
  EXPECT_EQ(button.ChildCount(), 0);
}

TEST_F(TutorialTest, OpensAndHidesScreensAndHearsOfThem) {
  Screens::All().Add<SceneWillOpen>();
  const int help = int(PanelName::PanelHelp), scene = int(SceneType::SceneWillOpen);
  // Each step waits for the event its own action causes, except the second, which waits for Ping.
  // Step 4 does not exist, so a guide that has ended proves that hiding the panel was heard.
  LogicGuide& guide = Run(Format(R"(
      <step id="1"><action type="OpenScene" args="{0}|5"/><event type="OpenScene" data="{0}" go="2"/></step>
      <step id="2"><action type="OpenPanel" args="{1}|12"/><event type="Ping" go="3"/></step>
      <step id="3"><action type="HidePanel" args="{1}"/><event type="HidePanel" data="{1}" go="4"/></step>)",
                                 scene, help));
  Pass(1);
  EXPECT_EQ(SceneMgr::GetInstance().Current()->sceneArgs().Int(0), 5);
  EXPECT_TRUE(IsOpen(PanelName::PanelHelp));
  TellGuide("Ping");
  Pass(1);
  EXPECT_FALSE(IsOpen(PanelName::PanelHelp));
  EXPECT_FALSE(guide.IsRunning());
}

TEST_F(TutorialTest, AnOverlayGoesWithATapOnItsButton) {
  WrittenAssets assets;
  // The overlay's skin must be written before the guide starts, since the first step shows it at
  // once.
  assets.Write("Game/Guide/GuidePrefabs/Scroll.skin.xml",
               R"(<skin><Panel/><node name="btn"><TapBox size="80,80"/></node></skin>)");
  Run(R"(<step id="1"><action type="ShowPrefab" args="Scroll|600|300"/>
           <event type="ClickPrefabBtn" go="2"/></step>
         <step id="2"><action type="SaveStep" args="2"/></step>)");
  Pass(0.1);
  Click("Scroll/btn");
  EXPECT_EQ(SavedStep(), 2);
  // Leaving the step must take the overlay away, or its tap box would go on catching taps.
  EXPECT_TRUE(Engine::Get().UiRoot().Below<TapBox>().empty());
}

TEST_F(TutorialTest, FreezesTheSetFightWithoutThePauseDialog) {
  AddBattleFeature({Screens::All(), game.Types(), Preload::Get(), Entrance::Get()});
  Run(R"(<step id="1"><action type="FightTutorial" args="1||||1-2-3|11-12"/>
           <event type="SkillBallsShow" go="2"/></step>
         <step id="2"><action type="SaveStep" args="2"/><action type="FightPause" args="1"/>
           <event type="Ping" go="3"/></step>
         <step id="3"><action type="FightPause" args="0"/></step>)");
  // Waits at most 15 seconds for the skill balls; the mark is saved in the same step that freezes
  // the fight.
  for (int waited = 0; waited < 30 && SavedStep() != 2; ++waited) Pass(0.5);
  Pass(0.2);
  const double frozenAt = Time().GameTime();
  Pass(1);
  // Game time must not move at all while the test goes on passing time.
  EXPECT_EQ(Time().GameTime(), frozenAt);
  EXPECT_FALSE(IsOpen(PanelName::PanelPlayerPause));
  TellGuide("Ping");
  Pass(1);
  EXPECT_GT(Time().GameTime(), frozenAt);
}

TEST_F(TutorialTest, ABrokenScriptIsLoggedAndLeavesItIdle) {
  // Covers an unknown action, a missing argument, one that is no number, jumps by event and by
  // action to a step missing between 1 and 3, two steps that jump to each other forever, and an id
  // that is no number. Unlike a jump past the end, a gap inside the script is an error.
  for (const char* steps :
       {R"(<step id="1"><action type="Dance"/></step>)",
        R"(<step id="1"><action type="SaveStep"/></step>)",
        R"(<step id="1"><action type="HighLightBtn" args="100|7|0|0|x"/></step>)",
        R"(<step id="1"><event type="Ping" go="2"/></step><step id="3"/>)",
        R"(<step id="1"><action type="GoStep" args="2"/></step><step id="3"/>)",
        R"(<step id="1"><action type="GoStep" args="2"/></step>
              <step id="2"><action type="GoStep" args="1"/></step>)",
        R"(<step id="one"/>)"}) {
    EXPECT_FALSE(Run(steps).IsRunning()) << steps;
    // TakeErrors has to empty the log as well, as each script must add exactly one error of its
    // own.
    EXPECT_EQ(TakeErrors().size(), 1u) << steps;
  }
}

}  // namespace
}  // namespace game
