#include "support/TouchTest.h"

namespace engine {
namespace {

class InputTest : public TouchTest {};

TEST_F(InputTest, APressThatClosesADialogClicksNothingBeneath) {
  Listen(MakeBlock("Beneath", {}, {200, 100}));
  Object& dialog = MakePanel("Dialog", 1);
  Object& mask = MakeBlock("Mask", {}, {1136, 640}, 0, dialog);
  int closed = 0;
  PointerEvents::Of(mask).onPress = [&](bool) {
    ++closed;
    dialog.SetActive(false);
  };
  hand.Click(Screen(0, 0));
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(Heard(), Lines());
  hand.Click(Screen(0, 0));
  EXPECT_EQ(Heard(), Lines({"Beneath down", "Beneath up", "Beneath click"}));
}

TEST_F(InputTest, TheSecondHalfOfADoubleClickDoesNotMeanWhatHasJustOpened) {
  MakeBlock("Opener", {}, {200, 100});
  Object& dialog = MakePanel("Dialog", 1);
  Listen(MakeBlock("Answer", {}, {200, 100}, 0, dialog));
  Input& input = Service<Input>();
  const auto pass = [&](double seconds) {
    const double then = game.Time().RealTime() + seconds;
    RunUntil([&] { return game.Time().RealTime() >= then; });
  };
  const auto tap = [&](float x, float frame = 0.025f) {
    input.PointerDown(Screen(x, 0));
    input.PointerUp(Screen(x, 0));
    game.Step(frame);
    return Heard();
  };
  const auto open = [&](double afterTap) {
    dialog.SetActive(false);
    tap(0);
    pass(afterTap);
    dialog.SetActive(true);
    input.NoteChange();
  };
  const Lines heard{"Answer down", "Answer up", "Answer click"};
  struct {
    double afterTap, pause;
    float x;
    bool isMeant;
    const char* why;
  } cases[]{{0, 0.1, 0, false, "a double click"},
            {0, 0.225, 0, false, "a slow one"},
            {0, 0.1, 50, true, "he has aimed anew"},
            {0, 0.3, 0, true, "three taps a second"},
            {0.2, 0.1, 0, true, "as many, on what opens late"},
            {0.4, 0.05, 0, false, "nobody has seen it yet"}};
  for (const auto& one : cases) {
    open(one.afterTap);
    pass(one.pause);
    EXPECT_EQ(tap(one.x), one.isMeant ? heard : Lines()) << one.why;
  }
  open(0);
  int passedOver = 0;
  for (pass(0.1); passedOver < 9 && tap(0).empty(); pass(0.1)) ++passedOver;
  EXPECT_THAT(passedOver, testing::AllOf(testing::Ge(2), testing::Le(4))) << "he taps on and on";
  open(0);
  EXPECT_EQ(tap(0, 0.25f), Lines()) << "it came while a long frame ran";
}

TEST_F(InputTest, WhatWasHiddenUnderTheFingerHearsNoRelease) {
  Object& button = MakeBlock("Button", {}, {200, 100});
  Listen(button);
  hand.Press("Button");
  button.SetActive(false);
  button.SetActive(true);
  hand.Release();
  EXPECT_EQ(Heard(), Lines({"Button down"}));
  hand.Press("Button");
  button.Get<TapBox>()->SetEnabled(false);
  button.SetActive(false);
  hand.Release();
  EXPECT_EQ(Heard(), Lines({"Button down"}));
}

TEST_F(InputTest, AMarkerThatTakesDragsIsClickedOnlyWhenItHardlyMoved) {
  Object& marker = MakeBlock("Marker", {}, {100, 100});
  auto& events = PointerEvents::Of(marker);
  Vector2 way{0};
  listener.On(events.click, [this] { heard.push_back("click"); });
  listener.On(events.dragStarted, [this] { heard.push_back("started"); });
  listener.On(events.drag, [&](Vector2 step) { way += step; });
  listener.On(events.dragFinished, [this] { heard.push_back("finished"); });
  hand.Drag("Marker", {5, 0}, 2);
  EXPECT_EQ(Heard(), Lines({"click"}));
  hand.Drag("Marker", {15, 0}, 3);
  EXPECT_EQ(Heard(), Lines({"started", "finished"}));
  EXPECT_FLOAT_EQ(way.x, 5);  // without the slack, so that nothing jumps
  EXPECT_FLOAT_EQ(Service<Input>().CurrentTouch().dragged.x, 15);
}

TEST_F(InputTest, AButtonLeftAndReachedAgainIsClicked) {
  Listen(MakeBlock("Button", {}, {100, 100}));
  hand.Press("Button");
  hand.MoveTo(Screen(300, 0));
  hand.MoveTo(Screen(0, 0));
  hand.Release();
  EXPECT_EQ(Heard(), Lines({"Button down", "Button up", "Button click"}));
  hand.Press("Button");
  hand.MoveTo(Screen(300, 0));
  hand.Release();
  EXPECT_EQ(Heard(), Lines({"Button down", "Button up"}));
}

TEST_F(InputTest, OnlyTheUppermostIsTouched) {
  struct Case {
    const char* why;
    int panelA, depthA, panelB, depthB;
    std::string touched;
  };
  const Case cases[] = {
      {"equal ones: the later", 0, 0, 0, 0, "B"},
      {"the depth in a panel", 0, 1, 0, 0, "A"},
      {"panels come first", 2, -5, 1, 5, "A"},
      {"the whole range of numbers", std::numeric_limits<int>::max(), 0,
       std::numeric_limits<int>::min(), 0, "A"},
  };
  for (const Case& one : cases) {
    Object& a = MakePanel("PanelA", one.panelA);
    Object& b = one.panelA == one.panelB ? a : MakePanel("PanelB", one.panelB);
    MakeBlock("A", {}, {100, 100}, one.depthA, a);
    MakeBlock("B", {}, {100, 100}, one.depthB, b);
    const Ref<Object> touched = Service<Input>().ObjectAt(Screen(0, 0));
    ASSERT_TRUE(touched) << one.why;
    EXPECT_EQ(touched->Name(), one.touched) << one.why;
    a.Destroy();
    b.Destroy();
  }
}

TEST_F(InputTest, OnlyWhatIsInViewIsTouchedHoweverTransparent) {
  Object& list = MakePanel("List", 0);
  auto& panel = *list.Get<Panel>();
  panel.SetClipping(true);
  panel.SetClipRegion({0, 0, 200, 100});
  MakeBlock("Row", {0, 80, 0}, {200, 100}, 0, list);
  EXPECT_TRUE(Service<Input>().ObjectAt(Screen(0, 45)));
  EXPECT_FALSE(Service<Input>().ObjectAt(Screen(0, 60)));
  panel.SetClipOffset({0, 50});
  EXPECT_TRUE(Service<Input>().ObjectAt(Screen(0, 60)));

  Object& mask = MakeBlock("Mask", {}, {1136, 640}, 0, MakePanel("Dialog", 1));
  mask.Get<Widget>()->SetAlpha(0.004f);
  EXPECT_EQ(Service<Input>().ObjectAt(Screen(0, 45)), &mask);
  mask.Get<TapBox>()->SetEnabled(false);
  EXPECT_NE(Service<Input>().ObjectAt(Screen(0, 45)), &mask);
}

TEST_F(InputTest, TwoQuickClicksAreADoubleOne) {
  Object& button = MakeBlock("Button", {}, {100, 100});
  listener.On(PointerEvents::Of(button).click, [this] { heard.push_back("click"); });
  listener.On(PointerEvents::Of(button).doubleClick, [this] { heard.push_back("double"); });
  for (int i = 0; i < 3; ++i) hand.Click("Button");
  game.Step(0.4);
  hand.Click("Button");
  EXPECT_EQ(Heard(), Lines({"click", "click", "double", "click", "click"}));
}

/// Stands for a toggle: it has changed before the screen's own handler runs.
struct Toggle : Component, PointerListener {
  std::vector<std::string>* heard = nullptr;
  void Clicked() override { heard->push_back("toggle"); }
};

TEST_F(InputTest, TheHandlersOfAClickHaveAnOrder) {
  Object& button = MakeBlock("Button", {}, {100, 100});
  auto& events = PointerEvents::Of(button);
  const auto hear = [this](const char* what) { return [this, what] { heard.push_back(what); }; };
  listener.On(events.click, hear("added"));
  events.onClick = hear("first");
  events.onClick = hear("second");
  events.frontClick = hear("front");
  button.Attach<Toggle>().heard = &heard;
  hand.Click("Button");
  EXPECT_EQ(Heard(), Lines({"front", "toggle", "second", "added"}));
}

TEST_F(InputTest, AnObjectMayBeDestroyedByItsOwnClick) {
  Object& button = MakeBlock("Button", {}, {100, 100});
  auto& events = PointerEvents::Of(button);
  struct Other : Component {};
  auto& gone = button.Attach<Other>();
  events.onClick = [&] {
    button.Destroy();
    heard.push_back("mine");
    button.Destroy();
  };
  gone.On(events.click, [this] { heard.push_back("of the one that is gone"); });
  listener.On(events.click, [this] { heard.push_back("of another"); });
  hand.Click("Button");
  EXPECT_EQ(Heard(), Lines({"mine", "of another"}));
}

TEST_F(InputTest, AReleaseWhileInputIsOffComesLaterWithoutAClick) {
  Listen(MakeBlock("Button", {}, {100, 100}));
  hand.Press("Button");
  Service<Input>().mouse = false;
  hand.Release();
  hand.Click(Screen(0, 0));
  EXPECT_EQ(Heard(), Lines({"Button down"}));
  Service<Input>().mouse = true;
  game.Step();
  EXPECT_EQ(Heard(), Lines({"Button up"}));
}

TEST_F(InputTest, ADialogThatBlocksInputTakesTheBlockWithIt) {
  struct Dialog : Component {
    InputBlock block;
    void Created() override {
      Start([]() -> Routine {
        InputBlock ofTheFlight;
        co_await Seconds(100);
      });
    }
  };
  Listen(MakeBlock("Button", {}, {100, 100}));
  Object& dialog = Object::Make("Dialog", game.UiRoot());
  dialog.Attach<Dialog>();
  EXPECT_THROW(hand.Click("Button"), CannotTouch);
  hand.Click(Screen(0, 0));
  EXPECT_EQ(Heard(), Lines());
  dialog.Destroy();
  game.Step();
  hand.Click("Button");
  EXPECT_EQ(Heard(), Lines({"Button down", "Button up", "Button click"}));
}

TEST_F(InputTest, TheBackKeyIsDownForOneFrame) {
  bool seen = false;
  struct Watcher : Component {
    bool* seen = nullptr;
    void Frame() override { *seen |= Service<Input>().BackWentDown(); }
  };
  Object::Make("Watcher").Attach<Watcher>().seen = &seen;
  game.Step();
  Service<Input>().keyboard = false;
  hand.Back();
  EXPECT_FALSE(seen);
  Service<Input>().keyboard = true;
  hand.Back();
  EXPECT_TRUE(std::exchange(seen, false));
  game.Step();
  EXPECT_FALSE(seen);
}

// --- The hand itself

TEST_F(InputTest, TheHandSaysWhyItCannotTouch) {
  Object& button = MakeBlock("Button", {}, {100, 100});
  const auto why = [&] {
    try {
      hand.Click("Button");
      return std::string("clicked");
    } catch (const CannotTouch& problem) {
      return std::string(problem.what());
    }
  };
  EXPECT_EQ(why(), "clicked");
  Object& cover = MakeBlock("Cover", {20, 0, 0}, {100, 100}, 1);
  EXPECT_EQ(why(), "clicked");  // what is left free of it will do
  cover.SetPosition({0, 0, 0});
  EXPECT_EQ(why(), "UI Root/Button is covered by UI Root/Cover");
  cover.Destroy();
  button.Get<TapBox>()->SetEnabled(false);
  EXPECT_EQ(why(), "UI Root/Button is switched off");
  button.SetPosition({2000, 0, 0});
  button.Get<TapBox>()->SetEnabled(true);
  EXPECT_EQ(why(), "UI Root/Button is out of sight");
  button.SetActive(false);
  EXPECT_THAT(why(), testing::HasSubstr("hidden"));
}

}  // namespace
}  // namespace engine
