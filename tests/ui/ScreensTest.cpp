/*
 * Checks how dialogs, scenes and layers open, close and survive one another. TestDialog writes
 * each of its hooks into the shared list `notes`, and the fixture adds the events of PanelMgr to
 * the same list, so a single comparison shows the order across both. Take returns the notes and
 * empties them, which is why tests call it between steps to drop what they do not check. Time
 * passes only through game.Step, mostly in frames of 0.025 seconds, so the number of frames
 * decides whether a dialog is still opening, open or closing.
 */
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "support/UiTest.h"

namespace game {
namespace {

using Notes = std::vector<std::string>;
Notes notes;

/// A dialog that writes down what happens to it.
template <PanelName kName, PanelShowStyle kStyle, bool kCache, int kShowTime = 200>
class TestDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = kName,
                                   .showStyle = kStyle,
                                   .maskStyle = BlackAlpha,
                                   .isCache = kCache,
                                   .timeSpan = kShowTime / 1000.0f};
  static void Note(const std::string& text) { notes.push_back(text); }
  Ref<Object> button;

 private:
  void OnInitFront() override { Note("front"); }
  void OnInitSkinDone() override {
    skin()->template GetOrAttach<engine::Panel>();
    // The buttons are 100 wide and 150 apart, so they do not overlap, and BtnOne lies where a tap
    // in the middle of the screen lands.
    button = UiButton("BtnOne", 0);
    UiButton("BtnRow_7", 150);
    UiButton("btnSmall", -150);
  }
  void OnInitDone() override {
    OnButton("BtnOne", [] { Note("one"); });
    // The handler receives what follows the prefix, so BtnRow_7 gives "row 7". btnSmall matches
    // neither name and gets no handler.
    OnButtons("BtnRow_", [](std::string_view rest) { Note("row " + std::string(rest)); });
    Note("init");
  }
  void OnSetArgs(const Args& args) override { Note("args " + std::to_string(args.Int(0))); }
  void OnShowDone() override { Note("shown"); }
  void OnHideDone() override { Note("hidden"); }
  void OnDestroyDone() override { Note("gone"); }

  Object& UiButton(const std::string& name, float x) {
    Object& made = Object::Make(name, skin());
    made.SetPosition({x, 0, 0});
    made.Attach<PictureWidget>().SetSize(100, 60);
    made.Attach<TapBox>();
    return made;
  }
};
using GrowingDialog = TestDialog<PanelName::PanelAlert, PanelShowStyle::CenterScaleBigNomal, false>;
using SuddenDialog =
    TestDialog<PanelName::PanelShopBatch, PanelShowStyle::CenterScaleBigNomal, false, 0>;
using CachedDialog = TestDialog<PanelName::PanelHelp, PanelShowStyle::UpToSlide, true>;

template <SceneType kType, bool kCache = false, bool kRecorder = true>
class TestScene final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = kType, .music = "", .cache = kCache, .recorder = kRecorder};
};

class ScreensTest : public UiTest {
 protected:
  ScreensTest() {
    notes.clear();
    // SceneHome is cached, and SceneRank is kept out of the history; the test of the way back
    // relies on the latter.
    Screens::All()
        .Add<TestScene<SceneType::SceneHome, true>, TestScene<SceneType::SceneShop>,
             TestScene<SceneType::SceneMail>, TestScene<SceneType::SceneRank, false, false>>();
    auto& panels = PanelMgr::GetInstance();
    listener.On(panels.OnPanelShowStart, [](PanelName) { notes.push_back("show start"); });
    listener.On(panels.OnPanelShowed, [](PanelName) { notes.push_back("showed"); });
    listener.On(panels.OnPanelCloseStart, [](PanelName) { notes.push_back("close start"); });
    listener.On(panels.OnPanelClosed, [](PanelName) { notes.push_back("closed"); });
  }
  Notes Take() { return std::exchange(notes, {}); }
  Owner listener;
};

TEST_F(ScreensTest, ADialogComesAndGoesInAFixedOrder) {
  GrowingDialog& dialog = Open<GrowingDialog>(5);
  // All of this happens inside Open, before any frame has run. Only the notes of being shown wait
  // for the animation.
  EXPECT_EQ(Take(), (Notes{"show start", "front", "init", "args 5"}));
  EXPECT_EQ(dialog.State(), PanelBase::STATE::Opening);
  game.Step(0.025, 8);
  EXPECT_EQ(Take(), (Notes{"shown", "showed"}));

  // The argument is a text this time and is still read as the number 6. There is no second "front"
  // or "init", because the dialog is not built again.
  Open(PanelName::PanelAlert, "6");  // an open one gets the new arguments and shows itself again
  EXPECT_EQ(Take(), (Notes{"show start", "args 6"}));
  game.Step(0.025, 8);
  Take();

  dialog.Close();
  // Input is switched off for the whole client while a dialog closes. If it were not switched on
  // again at the end, no click would work any more.
  EXPECT_FALSE(Service<Input>().IsOn());
  game.Step(0.025, 4);
  EXPECT_EQ(Take(), (Notes{"close start", "hidden", "closed", "gone"}));
  EXPECT_TRUE(Service<Input>().IsOn());
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelAlert));
}

TEST_F(ScreensTest, ADialogWithoutAShowTimeIsOpenInTheSameFrame) {
  // Opening from inside a frame shows that the rest of the same frame completes it. The notes of
  // the opening itself are dropped here, so that only those of the completion remain.
  listener.After(0, [] {
    EXPECT_EQ(Open<SuddenDialog>().State(), PanelBase::STATE::Opening);
    notes.clear();
  });
  game.Step();
  EXPECT_EQ(Take(), (Notes{"shown", "showed"}));
}

TEST_F(ScreensTest, OnlyWorkOfTheLayersOutlivesABattleThatHidesTheScene) {
  SwitchTo(SceneType::SceneHome);
  auto& layers = LayerMgr::GetInstance();
  const auto work = []() -> Routine { co_await Seconds(0.1); };
  // The same kind of wait is started twice, once on the scene and once on the layers. Hiding the
  // scene's layer stops the first at once, while the second ends after 0.1 seconds, within the
  // five frames below.
  const RoutineHandle ofScene = SceneMgr::GetInstance().Current()->Start(work);
  int done = 0;
  layers.Start([&]() -> Routine {
    co_await Seconds(0.1);
    ++done;
  });
  layers.SetLayerActive(LayerType::Scene, false);
  EXPECT_FALSE(ofScene.IsRunning());
  game.Step(0.025, 5);
  EXPECT_EQ(done, 1);
}

TEST_F(ScreensTest, ButtonsAreWiredByNameAndGuardedAgainstDoubleClicks) {
  GrowingDialog& dialog = Open<GrowingDialog>();
  game.Step(0.025, 10);
  Take();
  dialog.Click(*dialog.button);
  // The second click comes at the same moment as the first and must be swallowed. The pauses of
  // 0.15 seconds further down are long enough for the next click to count.
  dialog.Click(*dialog.button);
  EXPECT_EQ(Take(), (Notes{"one"}));
  game.Step(0.15);
  hand.Click("BtnRow_7");
  game.Step(0.15);
  hand.Click("btnSmall");
  EXPECT_EQ(Take(), (Notes{"row 7"}));
}

TEST_F(ScreensTest, AMaskClosesItsDialogAndNothingBeneath) {
  Open<CachedDialog>();
  game.Step(0.025, 10);
  Open<GrowingDialog>();
  game.Step(0.025, 10);
  Take();
  // This point is away from the buttons and hits the mask of the upper dialog. The one beneath has
  // a mask too, which must not receive the same click.
  hand.Click(Vector2(30, 30));
  game.Step(0.025, 10);
  EXPECT_EQ(Take(), (Notes{"close start", "hidden", "closed", "gone"}));
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelHelp));
}

TEST_F(ScreensTest, ADoubleClickIsNotMeantForWhatItsFirstHalfBringsIntoSight) {
  const Vector2 middle = Vector2(Window::kDesign) / 2.0f;
  // Each tap is followed by 0.1 seconds. A tap that comes 0.1 or 0.2 seconds after the one before
  // is refused if the screen has changed in between, and one that comes after 0.3 seconds is
  // accepted.
  const auto tap = [&] {
    Service<Input>().PointerDown(middle);
    Service<Input>().PointerUp(middle);
    game.Step(0.025, 4);
    return Take();
  };
  tap();
  SwitchTo(SceneType::SceneHome);
  Object& button = AddButton(SceneMgr::GetInstance().Current()->GetObject(), "Beneath", {});
  listener.On(PointerEvents::Of(button).click, [] { notes.push_back("beneath"); });
  EXPECT_EQ(tap(), Notes());
  game.Step(0.025, 8);
  EXPECT_EQ(tap(), Notes{"beneath"});
  const Ref<GrowingDialog> dialog = Open<GrowingDialog>();
  Take();
  EXPECT_EQ(tap(), Notes());
  game.Step(0.025, 8);
  Take();
  EXPECT_EQ(tap(), Notes{"one"});
  dialog->Close();
  // The button of the scene is in sight again, but only 0.2 seconds have passed since the tap on
  // the dialog.
  game.Step(0.025, 4);
  Take();
  EXPECT_EQ(tap(), Notes());
}

TEST_F(ScreensTest, AButtonCanBePressedWhileItsDialogOpens) {
  Open<CachedDialog>();
  // Seven frames are 0.175 of the 0.2 seconds, so the press falls into the opening and the release
  // comes after it. The movement between the two must not cost the click.
  game.Step(0.025, 7);
  hand.Press("BtnOne");
  game.Step(0.025, 4);
  Take();
  hand.Release();
  EXPECT_EQ(Take(), Notes{"one"});
}

TEST_F(ScreensTest, ACachedDialogIsKeptHidden) {
  auto& panels = PanelMgr::GetInstance();
  const Ref<CachedDialog> dialog = Open<CachedDialog>();
  game.Step(0.025, 10);
  // A cached dialog is closed by hiding it: the manager still finds it by name, but no longer
  // counts it among the opened ones.
  panels.ClosePanelImmediate(PanelName::PanelHelp);
  EXPECT_EQ(dialog->State(), PanelBase::STATE::Closed);
  EXPECT_FALSE(dialog->GetObject().IsActive());
  EXPECT_TRUE(panels.GetPanelByName(PanelName::PanelHelp));
  EXPECT_TRUE(panels.GetOpenedPanels().empty());
  // Opened in between, so that the cached dialog has to move behind it in the order when it is
  // shown again.
  Open<SuddenDialog>();
  Object& layer = *dialog->GetObject().Parent();
  // The layer may have been moved while the dialog was hidden. Shown again, the dialog must stand
  // at height 0 of the world and not inherit the offset of -68.
  layer.SetPosition({0, -68, layer.Position().z});  // as for a fight
  Open<CachedDialog>();
  game.Step(0.025, 10);
  EXPECT_EQ(dialog->GetObject().WorldPosition().y, 0);
  EXPECT_EQ(dialog->State(), PanelBase::STATE::Opened);
  EXPECT_EQ(panels.GetOpenedPanels().back(), dialog) << "in the order of opening";
  EXPECT_EQ(dialog->skin()->Position(), dialog->PanelPosition());

  dialog->Close();  // taken back in mid-flight
  // After one frame the closing has only begun. Opening must win over it, or the dialog would be
  // hidden later although it was asked for again.
  game.Step(0.025, 1);
  Open<CachedDialog>();
  game.Step(0.025, 20);
  EXPECT_EQ(dialog->State(), PanelBase::STATE::Opened);
}

/// Whatever it tries fails.
class BrokenDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStage, .showStyle = Nomal};

 private:
  [[noreturn]] static void Fail() { throw std::runtime_error("broken"); }
  void OnInitDone() override { Fail(); }
  void OnSetArgs(const Args&) override { Fail(); }
  void OnShowDone() override { Fail(); }
  void OnHideDone() override { Fail(); }
};

// The four hooks that throw give four errors, yet the dialog is counted as active, its mask closes
// it and input comes back.
TEST_F(ScreensTest, ABrokenDialogCanBeClosed) {
  Open<BrokenDialog>();
  game.Step(0.025, 10);
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelStage));
  hand.Click(Vector2(30, 30));
  game.Step();
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelStage));
  EXPECT_TRUE(Service<Input>().IsOn());
  EXPECT_EQ(TakeErrors().size(), 4u);
}

TEST_F(ScreensTest, ADialogDestroyedInMidFlightLeavesTheClientAbleToTakeClicks) {
  // With the time scale at 0 the game's own time stands still. The dialog is destroyed right after
  // it was told to hide, so the end of its closing never gets to switch input on again; destroying
  // it must do so.
  game.Time().SetTimeScale(0);
  Open<GrowingDialog>();
  game.Step(0.025, 10);
  PanelMgr::GetInstance().HidePanel(PanelName::PanelAlert);
  PanelMgr::GetInstance().DestroyPanel(PanelName::PanelAlert);
  game.Step();
  EXPECT_TRUE(Service<Input>().IsOn());
}

TEST_F(ScreensTest, ClosingWhatIsNotThereIsOneWarning) {
  PanelMgr::GetInstance().HidePanel(PanelName::PanelShopBatch);
  EXPECT_EQ(warnings.size(), 1u);
  EXPECT_FALSE(Open(PanelName::PanelShopBatch));
}

TEST_F(ScreensTest, ScenesKnowTheWayBack) {
  auto& scenes = SceneMgr::GetInstance();
  const auto way = [&] {
    std::vector<SceneType> types;
    for (const auto& entry : scenes.History().Entries()) types.push_back(entry.sceneType);
    return types;
  };
  using enum SceneType;
  SwitchTo(SceneHome);
  SwitchTo(SceneShop, 3);
  SwitchTo(SceneMail);
  // The history holds the scenes that were left and not the current one.
  EXPECT_EQ(way(), (std::vector{SceneHome, SceneShop}));
  // Going back takes the shop out of the history and restores the argument it was opened with.
  scenes.SwitchingToPrevScene();
  EXPECT_EQ(CurrentScene(), SceneShop);
  EXPECT_EQ(scenes.Current()->sceneArgs().Int(0), 3);
  SwitchTo(SceneRank);  // leaves no trace, so going on to the shop is going back to it
  EXPECT_EQ(way(), (std::vector{SceneHome, SceneShop}));
  SwitchTo(SceneShop);
  EXPECT_EQ(way(), (std::vector{SceneHome}));
  SwitchTo(SceneHome);
  EXPECT_TRUE(way().empty());
  // The history is empty here, and the next line asks for the scene already on show. Each is
  // answered with a warning and leaves the scene as it is.
  scenes.SwitchingToPrevScene();
  SwitchTo(SceneHome);
  EXPECT_EQ(warnings.size(), 2u);
  EXPECT_EQ(CurrentScene(), SceneHome);
}

template <PanelName kName, bool kCache>
class PassingDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = kName, .isCache = kCache, .endsWithScene = true};
};

TEST_F(ScreensTest, ADialogEndsWithItsSceneInWhateverState) {
  using Passing = PassingDialog<PanelName::PanelStage, false>;
  using Cached = PassingDialog<PanelName::PanelHead, true>;
  const auto exists = [](PanelName name) { return PanelMgr::GetInstance().GetPanelExist(name); };
  // The two loops cover four states: with 0 frames a dialog is still opening, with 20 it is open,
  // and `closes` starts its closing on top of that.
  for (const int frames : {0, 20}) {
    for (const bool closes : {false, true}) {
      SwitchTo(SceneType::SceneShop);
      // Its spec does not end with the scene, so it has to outlast the switch that removes the
      // other two.
      Open<GrowingDialog>();  // stays
      for (PanelBase* dialog :
           {&static_cast<PanelBase&>(Open<Passing>()), &static_cast<PanelBase&>(Open<Cached>())}) {
        game.Step(0.025, frames);
        if (closes) dialog->Close();
      }
      SwitchTo(SceneType::SceneHome);
      EXPECT_FALSE(exists(PanelName::PanelStage)) << frames << closes;
      EXPECT_FALSE(exists(PanelName::PanelHead)) << frames << closes;
      EXPECT_TRUE(exists(PanelName::PanelAlert));
      // The switch may cut a closing short, and input must not stay off because of it.
      EXPECT_TRUE(Service<Input>().IsOn());
    }
  }

  // Over a battle it ends with that, even if the scene beneath changes meanwhile.
  auto& scenes = SceneMgr::GetInstance();
  Open<Passing>();
  // From here a new dialog belongs to the battle. Passing was opened before and goes with the
  // change of scene; Cached is opened after and lasts until Uncover, which removes it although it
  // is cached.
  scenes.Cover(Object::Make("Battle").Attach<LayerSprite>());
  Open<Cached>();
  SwitchTo(SceneType::SceneMail);
  EXPECT_FALSE(exists(PanelName::PanelStage));
  EXPECT_TRUE(exists(PanelName::PanelHead));
  scenes.Uncover();
  EXPECT_FALSE(exists(PanelName::PanelHead));
}

TEST_F(ScreensTest, LayersGiveEachScreenItsOwnDepth) {
  auto& layers = LayerMgr::GetInstance();
  const auto add = [&](const char* name) -> Object& {
    Object& object = Object::Make(name);
    object.Attach<engine::Panel>();
    layers.AddChild(object, LayerType::Panel);
    return object;
  };
  Object &first = add("first"), &second = add("second");
  // Each new screen lies two depths above the last and nearer to the viewer, which means a smaller
  // z. TopChild must change both, or drawing order and position would disagree.
  EXPECT_EQ(first.Get<engine::Panel>()->Depth(), 100);
  EXPECT_EQ(second.Get<engine::Panel>()->Depth(), 102);
  EXPECT_EQ(second.Position().z, -21);
  layers.TopChild(first);
  EXPECT_LT(first.Position().z, second.Position().z);
  EXPECT_GT(first.Get<engine::Panel>()->Depth(), second.Get<engine::Panel>()->Depth());
  // At two depths for each, 60 more screens would pass 200 if the room of destroyed ones were not
  // used again.
  for (int i = 0; i < 60; ++i) {  // what has left a layer gives its room back when it is needed
    Object& passing = add("passing");
    passing.Destroy();
  }
  EXPECT_LE(add("last").Get<engine::Panel>()->Depth(), 200);
}

TEST_F(ScreensTest, ArgumentsReadNumbersAndTexts) {
  struct Activity {};
  const auto activity = std::make_shared<Activity>();
  const Args args(12, "12", true, 2.5f, activity, std::function<void()>());
  EXPECT_EQ(args.Int(0), 12);
  // A text with digits can be read as a number, and an index beyond the end gives the default.
  // Neither counts as an error.
  EXPECT_EQ(args.Int(1), 12);
  EXPECT_EQ(args.Int(9), 0);

  EXPECT_TRUE(args.Bool(2));
  EXPECT_FLOAT_EQ(args.Float(3), 2.5f);
  EXPECT_EQ(args.Get<Activity>(4), activity);
  EXPECT_EQ(args.Value<Notes>(9), Notes());
  EXPECT_EQ(Args(std::string_view("蜀")).Text(0), "蜀");
  EXPECT_TRUE(args.Holds<int>(0) && args.Holds<const Activity>(4));
  // Holds asks for the stored type, so the text "12" is not an int although Int can read it.
  EXPECT_FALSE(args.Holds<int>(1) || args.Holds<int>(4) || args.Holds<int>(9));
  EXPECT_EQ(TakeErrors(), Notes());

  // A wrong type gives an empty result and one error each. Numbers are not turned into text,
  // although text can be turned into numbers.
  EXPECT_EQ(args.Text(0), "");
  EXPECT_EQ(args.Int(4), 0);
  EXPECT_EQ(args.Get<int>(4), nullptr);
  EXPECT_EQ(args.Value<Notes>(5), Notes());
  EXPECT_EQ(TakeErrors().size(), 4u) << "each wrong type is told";
}

/// Has nothing to show, and notices so sooner or later.
class ShyDialog final : public PanelBase {
 public:
  enum Way { ClosesAtOnce, DestroysItself, ClosesWhenShown };
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStage, .showStyle = Nomal};
  std::function<void()> back;

 private:
  void OnSetArgs(const Args& args) override {
    if (args.Int(0) == ClosesAtOnce) Close();
    if (args.Int(0) == DestroysItself) Destroy();
  }
  void OnShowDone() override { Close(); }
};

TEST_F(ScreensTest, ADialogMayCloseItselfAsItOpens) {
  for (const auto way :
       {ShyDialog::ClosesAtOnce, ShyDialog::DestroysItself, ShyDialog::ClosesWhenShown}) {
    // Writing to the dialog after it has closed or destroyed itself inside Open requires that the
    // object stays alive until the next frame. The reference must not be used after the Step.
    Open<ShyDialog>(way).back = [] {};
    EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelStage)) << way;
    // The mask has a TapBox of its own. One left behind would go on catching clicks with no dialog
    // to close.
    EXPECT_FALSE(game.UiRoot().FirstBelow<TapBox>()) << "no mask is left";
    game.Step();
  }
  EXPECT_EQ(warnings, Notes());
}

}  // namespace
}  // namespace game
