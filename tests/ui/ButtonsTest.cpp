/*
 * Opens a small dialog from a skin and an atlas that the fixture has written, clicks on its
 * buttons and compares what was heard with what was expected, order included. The tabs and the
 * send button write words into the panel's list, which Heard() empties as it reads, so a check
 * sees what came since the last one. Other tests listen for themselves, to groups, toggles,
 * pointer events or the guide. The skin has to be written before the panel opens.
 */
#include "support/UiTest.h"
#include "support/WrittenAssets.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

using Notes = std::vector<std::string>;

/// A dialog with every kind of button, on a small skin of its own.
class PanelButtons final : public PanelBase {
 public:
  static constexpr DialogSpec spec{
      .panelSign = PanelName::PanelHelp, .skin = "Buttons", .showStyle = Nomal, .maskStyle = None};
  // The chosen tab is raised to depth 20 and font size 24; one that loses the choice returns to
  // depth 1 and to its label's own size, 23 in the skin.
  Tabs tabs{this,
            "Buttons.rBtn",
            {"BtnAll", "BtnMe", "BtnHidden"},
            {.depth = {1, 20}, .selectedFont = 24}};
  GuideButton guide{this, BtnId::PanelStage_Fight, "BtnSend"};
  Part<Object> btnSend{this, "BtnSend"};
  Countdown left{this};
  Notes heard;

 private:
  void OnInitDone() override {
    On(tabs.selected, [this](int tab) { heard.push_back("tab " + std::to_string(tab)); });
    OnButton("BtnSend", [this] { heard.push_back("send"); });
  }
};

class ButtonsTest : public UiTest {
 protected:
  ButtonsTest() {
    assets.Write("white.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)");
    // One picture serves six sprite names, so tests tell the faces apart by name. The name "none",
    // which the check button uses too, has no entry here.
    assets.Write("Atlas.atlas.xml", R"(
      <atlas>
        <sprite name="on|off|on_d|btn_3_n|btn_3_d|btn_3_s" file="white"/>
      </atlas>)");
    // BtnHidden lies on a page that is not active, so its tab is chosen by a call rather than by a
    // click.
    assets.Write("Buttons.skin.xml", R"(
      <skin>
        <Panel/>
        <node name="BtnAll" at="-200,0"><Sprite size="90,40" depth="1"/><TapBox/><RadioButton groupName="Buttons.rBtn"/>
          <node name="Label"><Label text="all" font="23"/></node></node>
        <node name="BtnMe" at="-100,0"><Sprite size="90,40" depth="1"/><TapBox/>
          <node name="Label"><Label text="me" font="23"/></node></node>
        <node name="Page" active="0">
          <node name="BtnHidden" at="0,0"><Sprite size="90,40" depth="1"/><TapBox/></node></node>
        <node name="BtnCheck" at="100,0"><Sprite atlas="Atlas" name="off" size="90,40"/><TapBox/>
          <CheckButton uiSprite="@" uiLabel="@Label" normalSN="off" selNormalSN="on" disabledSN="none"
            selDisabledSN="on_d" selNormalColor="#ff0000" pixelSnap="0"/>
          <node name="Label"><Label text="check" color="#00ff00"/></node></node>
        <node name="BtnSend" at="200,0"><Sprite atlas="Atlas" name="btn_3_n" size="90,40"/><TapBox/>
          <node name="Label"><Label text="send" color="#00ff00"/></node></node>
      </skin>)");
    panel = Open<PanelButtons>();
    game.Step();
  }
  // Takes the words out and leaves an empty list, so a second call gives just what came in
  // between.
  Notes Heard() { return std::exchange(panel->heard, {}); }
  Object& At(const std::string& name) { return *panel->skin()->Find(name); }

  // Declared before the panel and the listener, so it is destroyed after them and its folder stays
  // as long as they do.
  WrittenAssets assets;
  Ref<PanelButtons> panel;
  Owner listener;
};

TEST_F(ButtonsTest, OneTabIsChosenAndTheChoiceIsNews) {
  const auto words = At("BtnMe/Label").Get<Label>();
  // Minus one means that no tab is chosen yet. Tabs count from 0 in the order of their names, so
  // BtnMe is tab 1.
  EXPECT_EQ(panel->tabs.Selected(), -1);
  panel->tabs.Select(0);
  hand.Click("BtnMe");
  hand.Click("BtnMe");  // is chosen already
  EXPECT_EQ(Heard(), (Notes{"tab 0", "tab 1"}));
  EXPECT_EQ(panel->tabs.Selected(), 1);
  EXPECT_EQ(words->FontSize(), 24);
  EXPECT_EQ(At("BtnMe").Get<Sprite>()->Depth(), 20);
  panel->tabs.Select(2);
  EXPECT_EQ(Heard(), (Notes{"tab 2"}));
  EXPECT_EQ(words->FontSize(), 23);
  EXPECT_EQ(At("BtnMe").Get<Sprite>()->Depth(), 1);
}

TEST_F(ButtonsTest, AGroupLivesWithItsButtons) {
  const auto make = [&](const char* name) {
    auto& button = AddButton(game.UiRoot(), name, {0, 0, 0}).Attach<ERadioButton>();
    button.groupName = "group";
    ERadioButton::GroupAdd(button);
    return Ref(button);
  };
  std::vector<Ref<ERadioButton>> all{make("a"), make("b"), make("c")};
  Notes heard;
  for (const auto& button : all) {
    listener.On(button->onSelectedChange,
                [&heard, button] { heard.push_back(button->GetObject().Name()); });
  }
  ERadioButton::AddLisenter(listener, "group", [&](ERadioButton& chosen) {
    heard.push_back("chosen " + chosen.GetObject().Name());
  });
  all[1]->SetSelected(true);
  all[0]->SetSelected(true);
  // Choosing b brings one change, then the news of the group. Choosing a changes two buttons: a
  // turns on, b turns off, and the group speaks last.
  EXPECT_EQ(std::exchange(heard, {}), (Notes{"b", "chosen b", "a", "b", "chosen a"}));
  // The chosen button can be switched off by a call, which leaves the group without a choice.
  all[0]->SetSelected(false);
  EXPECT_FALSE(ERadioButton::GroupGetSelected("group"));

  game.Random().Script({1});
  ERadioButton::GroupSelectRandom("group");  // never the last one
  EXPECT_EQ(ERadioButton::GroupGetSelected("group"), all[1]);

  for (const auto& button : all) button->GetObject().Destroy();
  const Ref<ERadioButton> next = make("next");
  // Drops the notes of the earlier buttons. The new one has no listener of its own, so a word
  // could come just from the old group listener, had it outlived its buttons.
  heard.clear();
  next->SetSelected(true);  // in a fresh group, which nobody listens to
  EXPECT_EQ(heard, Notes{});
}

TEST_F(ButtonsTest, ACheckButtonShowsItsFourFaces) {
  const Ref<EButton> check = At("BtnCheck").Get<EButton>();
  const Ref<Sprite> sprite = At("BtnCheck").Get<Sprite>();
  const Ref<Label> words = At("BtnCheck/Label").Get<Label>();
  int changes = 0;
  listener.On(check->onSelectedChange, [&] { ++changes; });
  const Color green = words->GetColor();
  hand.Click("BtnCheck");
  EXPECT_EQ(sprite->SpriteName(), "on");
  EXPECT_EQ(words->GetColor(), (Color{1, 0, 0, 1}));
  check->SetState(EButton::Disabled);
  EXPECT_EQ(sprite->SpriteName(), "on_d");
  EXPECT_THROW(hand.Click("BtnCheck"), CannotTouch);
  // Takes the selection away without news, so this change is not counted below.
  check->SetSelectedWithoutEvent(false);
  EXPECT_EQ(sprite->SpriteName(), "on_d");  // the atlas has no picture for this one
  check->SetState(EButton::Normal);
  EXPECT_EQ(sprite->SpriteName(), "off");
  hand.Click("BtnCheck");
  hand.Click("BtnCheck");
  // One click at the start and two at the end make 3. The last one leaves the button unselected,
  // so the label is green again.
  EXPECT_EQ(changes, 3);
  EXPECT_EQ(words->GetColor(), green) << "a face without colours has the label's own";
}

TEST_F(ButtonsTest, AToggleHasChangedBeforeItsScreenHearsOfTheClick) {
  Notes heard;
  const auto hear = [&](const char* what) { return [&heard, what] { heard.push_back(what); }; };
  auto& events = PointerEvents::Of(At("BtnCheck"));
  listener.On(events.click, hear("added"));
  listener.On(At("BtnCheck").Get<EButton>()->onSelectedChange, hear("toggle"));
  events.onClick = hear("first");
  // onClick holds one handler, so this replaces "first"; listeners of click are added beside it.
  events.onClick = hear("second");
  events.frontClick = hear("front");
  hand.Click("BtnCheck");
  // The kind of handler sets the order, not the time of adding: "added" was there before the
  // others and is heard last.
  EXPECT_EQ(heard, (Notes{"front", "toggle", "second", "added"}));
}

TEST_F(ButtonsTest, ACopiedButtonDoesNothingUntilItIsBound) {
  Object& copy = At("BtnSend").Copy();
  copy.SetName("BtnCopy");
  // 100 above the original, clear of its height of 40, so the hand meets the copy alone.
  copy.SetPosition({200, 100, 0});
  hand.Click("BtnCopy");
  EXPECT_EQ(Heard(), Notes{});
  PointerEvents::Of(copy).onClick = [this] { panel->heard.push_back("copy"); };
  hand.Click("BtnCopy");
  EXPECT_EQ(Heard(), Notes{"copy"});
}

TEST_F(ButtonsTest, ALookIsPictureTouchAndWords) {
  const Ref<Label> words = At("BtnSend/Label").Get<Label>();
  const Color green = words->GetColor();
  // The look picks the ending of the picture: btn_3 becomes btn_3_s while cooling. The label's
  // colour and the touch change with it.
  SetLook(panel->btnSend, "btn_3", ButtonLook::Cooling);
  EXPECT_EQ(At("BtnSend").Get<Sprite>()->SpriteName(), "btn_3_s");
  EXPECT_NE(words->GetColor(), green);
  EXPECT_THROW(hand.Click("BtnSend"), CannotTouch);
  SetLook(panel->btnSend, "btn_3");
  EXPECT_EQ(words->GetColor(), green);
  hand.Click("BtnSend");
  EXPECT_EQ(Heard(), (Notes{"send"}));
}

TEST_F(ButtonsTest, TheTutorialKnowsAButtonWhileItStands) {
  auto& guide = GuideButtons::All();
  const BtnId id = BtnId::PanelStage_Fight;
  Notes heard;
  listener.On(guide.clicked, [&](BtnId) { heard.push_back("clicked"); });
  listener.On(guide.unregistered, [&](BtnId) { heard.push_back("gone"); });
  EXPECT_EQ(guide.GetBtn(id), &At("BtnSend"));
  hand.Click("BtnSend");
  EXPECT_EQ(heard, (Notes{"clicked"}));

  Object& other = AddButton(game.UiRoot(), "other", {0, 100, 0});
  // The id now stands for another button while the first still exists. The closing panel may give
  // up the id just when it still points to its own button; otherwise the tutorial would lose the
  // new one.
  guide.RegisteBtn(id, other);
  panel->CloseImmediate();  // does not take the other one's id away
  game.Step();
  // Replacing and closing together bring one notice, not two.
  EXPECT_EQ(heard, (Notes{"clicked", "gone"}));
  EXPECT_EQ(guide.GetBtn(id), &other);
}

TEST_F(ButtonsTest, ACountdownDrawsLowersAndEnds) {
  const auto run = [&](Countdown::Steps steps, auto start) {
    Notes drawn;
    steps.draw = [&](int seconds) { drawn.push_back(std::to_string(seconds)); };
    steps.end = [&] { drawn.push_back("end"); };
    start(steps);
    // The countdown has to run even with the time scale at 0. The 20 steps of 0.25 make 5 seconds,
    // more than the 3 counted, so it has ended before the list it writes to goes out of scope.
    game.Time().SetTimeScale(0);  // no battle holds it
    game.Step(0.25, 20);
    return drawn;
  };
  const auto from3 = [&](const Countdown::Steps& steps) { panel->left.From(3, steps); };
  EXPECT_EQ(run({}, from3), (Notes{"3", "2", "1", "0", "end"}));
  // Here the count is lowered before it is drawn, so 3 is never shown and 2 comes first.
  EXPECT_EQ(run({.first = 0, .order = LowerThenDraw}, from3), (Notes{"2", "1", "0", "end"}));
  // Counting towards a server time ends when that time is reached, so no 0 is drawn after the 1.
  EXPECT_EQ(run({}, [&](const auto& steps) { panel->left.Until(ServerNow() + 3, steps); }),
            (Notes{"3", "2", "1", "end"}));
  EXPECT_FALSE(panel->left.IsRunning());
}

}  // namespace
}  // namespace game
