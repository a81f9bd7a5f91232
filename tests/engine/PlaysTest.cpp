/*
 * Plays short scripts against blocks and labels and checks both whether a play holds and the
 * reason it gives when it does not. Each script goes through a file in a temporary folder, one
 * step to a line, and the errors that a failed step logs are taken back out to be compared. Tests
 * may add steps of their own, mark errors as tolerated, or hold the clock while something is under
 * way. The judge, which looks for flaws in what is shown, is also tried on its own.
 */
#include "engine/play/Meant.h"
#include "engine/play/Play.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/text/TextInput.h"
#include "support/TemporaryFolder.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

/// Small scripts, played on blocks and labels.
class PlaysTest : public TouchTest {
 protected:
  bool Run(const std::string& steps) {
    const std::string file = folder.Path() + "/test.play";
    // The unnamed stream is closed at the end of this statement, so the whole text is in the file
    // before the play reads it.
    std::ofstream(file) << steps;
    play.pictures = folder.Path();
    return play.Run(file);
  }

  /// The reason for which a step failed.
  std::string Failure(const std::string& step) {
    // Takes a single step, since the expected beginning quotes it whole. If the last error begins
    // otherwise, the full line is returned, so that a failing comparison shows what was really
    // logged.
    EXPECT_FALSE(Run(step)) << step;
    const std::vector<std::string> lines = TakeErrors();
    const std::string line = lines.empty() ? "" : lines.back(), begin = "\"" + step + "\" failed: ";
    return line.starts_with(begin) ? line.substr(begin.size()) : line;
  }

  Object& MakeWords(const std::string& name, const std::string& words, Ref<Object> parent = {}) {
    Object& object = Object::Make(name, parent ? parent : game.UiRoot());
    object.Attach<Label>().SetText(words);
    return object;
  }

  TemporaryFolder folder;
  Play play;
};

TEST_F(PlaysTest, ReadsWordsQuotesAndComments) {
  // A # inside quotes belongs to the word. Rest keeps quotes that stand further in, but a rest
  // that is quoted as a whole loses them.
  PlayLine line(R"(see  "a \"b\"#" 2.5 all the rest "of it"   # not this)");
  EXPECT_EQ(line.Word(), "see");
  EXPECT_EQ(line.Word(), "a \"b\"#");
  EXPECT_EQ(line.Number(), 2.5);
  EXPECT_EQ(line.Rest(), "all the rest \"of it\"");
  EXPECT_TRUE(line.IsOver());
  EXPECT_EQ(line.Number(7), 7);
  EXPECT_THROW(line.Word(), PlayFailure);
  EXPECT_EQ(PlayLine(R"("two\nlines")").Rest(), "two\nlines");
  // The raw text holds two backslashes, which become one, so the n after them is an ordinary
  // letter and no line break.
  EXPECT_EQ(PlayLine(R"("a\\n")").Rest(), R"(a\n)");
  EXPECT_TRUE(PlayLine("  # nothing").IsOver());
  EXPECT_THROW(PlayLine("\"open"), PlayFailure);
  EXPECT_THROW(PlayLine("1x").Number(), PlayFailure);
  EXPECT_THROW(PlayLine("more").End(), PlayFailure);
}

TEST_F(PlaysTest, PlaysAWholeScript) {
  Object& button = MakeBlock("BtnOK", {0, 100, 0}, {100, 60});
  Object& words = MakeWords("Words", "");
  listener.On(PointerEvents::Of(button).click, [&] {
    // The text follows a little later, as after a question to the server.
    listener.After(0.3, [&] { words.Get<Label>()->SetText("pressed once"); });
  });
  Object& field = MakeBlock("Field", {0, -100, 0}, {200, 60});
  field.Attach<TextInput>().label = MakeWords("Typed", "", field).Get<Label>();
  EXPECT_TRUE(Run(R"(
    # a comment
    click BtnOK
    see Words ~ once
    see Words = "pressed once"
    type Field two words
    see Field/Typed = two words
    wait BtnOK 1
    pass 2
  )"));
}

TEST_F(PlaysTest, MeansTheFrontmostShownObjectOfAName) {
  Object& back = MakePanel("Back", 1);
  Object& front = MakePanel("Front", 2);
  MakeWords("Title", "front", front);
  MakeWords("Title", "back", back);
  // Both labels are called Title. A plain name means the one on the front panel, and a path picks
  // out the other. Once the front panel is hidden, the plain name passes to the one behind.
  EXPECT_TRUE(Run("see Title = front\nsee Back/Title = back"));
  front.SetActive(false);
  EXPECT_TRUE(Run("see Title = back\ngone Front/Title"));
  EXPECT_EQ(Failure("see itle = back"), "there is no itle");
}

TEST_F(PlaysTest, PressesAMaskBesideItsDialog) {
  Listen(MakeBlock("Mask", {}, {3140, 2400}));
  // The dialog lies over the middle of the mask, so a press at the centre would hit the dialog.
  // The click has to find a spot of the mask that is free.
  MakeBlock("Dialog", {}, {892, 568}, 1);
  EXPECT_TRUE(Run("click Mask"));
  EXPECT_EQ(Heard().back(), "Mask click");
}

TEST_F(PlaysTest, TellsWhyAStepFailed) {
  MakeBlock("Button", {}, {100, 60});
  MakeBlock("Cover", {}, {200, 100}, 1);
  MakeWords("Words", "here");
  // The chain switches off the parent, not the block itself, so the reason must name the ancestor
  // that hides it.
  MakeBlock("Below", {}, {10, 10}, 0, Object::Make("Hidden", game.UiRoot()))
      .Parent()
      ->SetActive(false);
  EXPECT_EQ(Failure("click Button"), "UI Root/Button is covered by UI Root/Cover");
  EXPECT_EQ(Failure("click Below"), "Below is hidden with UI Root/Hidden");
  EXPECT_EQ(Failure("wait Nobody 0.1"), "there is no Nobody");
  EXPECT_EQ(Failure("gone Words 0.1"), "Words is still shown");
  EXPECT_EQ(Failure("see Words = there"), "Words says \"here\"");
  EXPECT_EQ(Failure("see Words there"), "\"=\" or \"~\" is missing before the text");
  EXPECT_EQ(Failure("dance"), "there is no step \"dance\"");
  EXPECT_EQ(Failure("pass 1 2"), "\"2\" is too much");
  // A failed step leaves a picture, named after the script, in the play's picture folder.
  EXPECT_TRUE(std::filesystem::exists(folder.Path() + "/test-failed.png"));
  EXPECT_FALSE(play.Run("nowhere.play"));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(PlaysTest, AHandlerThatThrowsFailsThePlay) {
  PointerEvents::Of(MakeBlock("Button", {}, {100, 60})).onClick = [] {
    throw std::runtime_error("out of arrows");
  };
  EXPECT_THAT(Failure("click Button"), testing::HasSubstr("unexpected exception"));
  EXPECT_TRUE(Run("expect of arrows\nclick Button"));
  // Toleration covers logged errors but not a handler that throws: even with everything tolerated,
  // the step fails. Only an expectation stated beforehand lets it pass.
  play.errors.TolerateWhile([] { return true; });
  EXPECT_THAT(Failure("click Button"), testing::HasSubstr("out of arrows"));
}

TEST_F(PlaysTest, AnErrorLineFailsThePlayUnlessExpectedOrTolerated) {
  bool isInTrouble = false;
  play.errors.TolerateWhile([&] { return isInTrouble; });
  play.AddStep("trouble", [&](PlayLine& line) { isInTrouble = line.Word() == "on"; });
  play.AddStep("error", [](PlayLine& line) { Log::Error(line.Rest()); });
  // The thread is joined within the step, so its error is certain to be logged before the step
  // ends.
  play.AddStep("thread", [](PlayLine&) { std::thread([] { Log::Error("far"); }).join(); });
  play.AddStep("warning", [](PlayLine&) { Log::Warn("careful"); });
  // An expectation must come before the error, covers repeats of it, and fails the play if nothing
  // matches. Errors of an earlier run do not count against the next.
  const std::pair<const char*, bool> cases[] = {
      {"warning", true},
      {"error no rice", false},
      {"thread", false},
      {"expect rice\nerror no rice\nerror no rice", true},
      {"expect rice\nerror no rice\nerror no salt", false},
      {"error no rice\nexpect rice", false},
      {"expect rice", false},
      {"trouble on\nerror no rice\ntrouble off", true},
      {"trouble on\ntrouble off\nerror no rice", false},
  };
  for (const auto& [steps, holds] : cases) EXPECT_EQ(Run(steps), holds) << steps;

  // An error logged between two runs does count, and fails even a play whose only step does
  // nothing.
  Log::Error("before the first step");
  EXPECT_FALSE(Run("pass 0"));
  TakeErrors();
}

TEST_F(PlaysTest, ALabelThatOverflowsFailsTheShot) {
  Object& plate = Object::Make("Plate", game.UiRoot());
  auto& sprite = plate.Attach<Sprite>();
  sprite.SetAtlas(Atlas::Load("Public/Atlases/Public"));
  sprite.SetSpriteName("label");
  sprite.SetType(SpriteType::Sliced);
  sprite.SetSize(100, 30);
  Label& label = *MakeWords("Words", "桃园结义", plate).Get<Label>();
  EXPECT_TRUE(Run("shot fits"));

  label.SetText("桃园三结义之后");
  // Four characters fit the plate of 100 x 30 and seven do not. Attaching Meant with this flaw to
  // the plate then lets the same shot pass.
  EXPECT_THAT(Failure("shot overflows"), testing::HasSubstr("leaves its plate Plate by 20"));
  plate.Attach<Meant>().what = {Flaw::Overflow};
  EXPECT_TRUE(Run("shot meant"));
}

TEST_F(PlaysTest, TheJudgeFindsEachKindOfFlaw) {
  // Clips to a region 50 wide, which is too narrow for the four characters that two of the cases
  // put in it. The cut counts as a flaw unless the clipped object can be scrolled.
  const auto clip = [](Object& at) -> Object& {
    at.Attach<Panel>().SetClipping(true);
    at.Get<Panel>()->SetClipRegion({0, 0, 50, 100});
    return at;
  };
  // Each case builds one scene and names a part of the single finding expected, or nothing if the
  // scene is fine. Sizes count as shown: 88 at a scale of 0.5 is judged as 44.
  const std::pair<std::function<void(Object&)>, std::string> cases[] = {
      {[&](Object& at) {
         MakeBlock("Big", {}, {64, 56}, 0, at);
       },
       ""},
      {[&](Object& at) {
         MakeBlock("Low", {}, {200, 50}, 0, at);
       },
       "only 200 x 50"},
      {[&](Object& at) {
         MakeBlock("Shrunk", {}, {88, 88}, 0, at).SetScale(0.5f);
       },
       "44 x 44"},
      {[&](Object& at) { MakeWords("Link", "link", at).Attach<TapBox>(); }, ""},
      {[&](Object& at) { at.Attach<Sprite>().SetSpriteName("dragon"); }, "no sprite \"dragon\""},
      {[&](Object& at) {
         MakeWords("Edge", "桃园结义", at).SetPosition({560, 0, 0});
       },
       "the screen"},
      {[&](Object& at) { MakeWords("Wide", "桃园结义", clip(at)); }, "cut off by Case"},
      {[&](Object& at) {
         clip(at).Attach<ScrollView>().way = ScrollWay::Horizontal;
         MakeWords("Scrolls", "桃园结义", at);
       },
       ""},
      {[&](Object& at) { MakeWords("Long", "a\nb", at).Get<Label>()->SetMaxLines(1); },
       "last lines"},
      {[&](Object& at) {
         MakeWords("Loud", "桃园", at)
             .Get<Label>()
             ->SetGradient(Gradient{*Color::Parse("fff3d2"), {0, 1, 0, 1}});
       },
       "not in the palette"},
      {[&](Object& at) {
         MakeWords("Title", "桃园", at).SetPosition({0, 284, 0});
       },
       "lane"},
  };
  // The lane reaches from y = 286 to 320. The title in the last case is centred at 284, so its
  // upper half rises into the lane.
  play.judge.freeLane = {-100, 286, 200, 34};
  for (const auto& [build, flaw] : cases) {
    Object& at = Object::Make("Case", game.UiRoot());
    build(at);
    const std::vector<std::string> findings = play.judge.Findings();
    EXPECT_EQ(findings.size(), flaw.empty() ? 0u : 1u) << flaw;
    // This also holds for an empty list, so the count above is what proves that there are no
    // findings.
    EXPECT_THAT(findings, testing::Each(testing::HasSubstr(flaw)));
    // The judge looks at the whole game, so objects left from one case would turn up in the
    // findings of the next.
    at.DestroyNow();
  }
}

TEST_F(PlaysTest, TimeStandsStillForWhatIsUnderWay) {
  // Written by the other thread while the play reads it, hence atomic.
  std::atomic<int> underWay = 0;
  play.HoldWhile([&] { return underWay.load(); });
  play.AddStep("ask", [&](PlayLine&) {
    underWay = 1;
    std::thread([&] {
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
      underWay = 0;
    }).detach();
    const double before = game.Time().RealTime();
    play.Frame();
    EXPECT_EQ(underWay, 0);
    // The thread sleeps for 50 ms, two frames' worth, yet the game's clock may move by a single
    // frame of 0.025.
    EXPECT_NEAR(game.Time().RealTime() - before, 0.025, 1e-9);
  });
  EXPECT_TRUE(Run("ask"));
}

}  // namespace
}  // namespace engine
