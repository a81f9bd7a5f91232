/*
 * Drives a scroll view with a simulated finger, a wheel, a bar and springs and checks where its
 * content comes to rest. The fixture stacks ten rows, so 1000 units of content in a window of 400
 * leave a travel of 600, with Y 0 at the start and 600 at the end. Events of the view are gathered
 * in heard, and Settle lets the movement finish before a final position is read.
 */
#include "engine/widgets/scrolling/DragScroll.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "engine/widgets/scrolling/ScrollBar.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

/// A vertical list of ten rows of 100 in a window of 400.
class ScrollTest : public TouchTest {
 protected:
  // The rows are laid out before ResetPosition puts the list at its start, and the listeners come
  // last, so heard holds nothing from the setup.
  ScrollTest() {
    Object& object = MakePanel("List", 0);
    auto& panel = *object.Get<Panel>();
    panel.SetClipping(true);
    panel.SetClipRegion({0, 0, 300, 400});
    bar = Object::Make("Bar", game.UiRoot()).Attach<ScrollBar>();
    view = object.Attach<ScrollView>();
    view->SetVerticalBar(bar);
    for (int i = 0; i < 10; ++i) AddRow(i);
    view->ResetPosition();
    listener.On(view->dragStarted, [this] { heard.push_back("started"); });
    listener.On(view->dragFinished, [this] { heard.push_back("finished"); });
    listener.On(view->stopped, [this] { heard.push_back("stopped"); });
  }

  Object& AddRow(int index) {
    // Row 0 is centred at 150 and so reaches up to 200, the upper edge of a window of 400 centred
    // on 0.
    const float y = 150 - 100 * float(index);
    Object& row =
        MakeBlock("Row" + std::to_string(index), {0, y, 0}, {300, 100}, 0, view->GetObject());
    row.Attach<DragScroll>();
    return row;
  }

  float Y() const { return view->GetObject().Position().y; }
  Ref<ScrollView> view;
  Ref<ScrollBar> bar;
};

TEST_F(ScrollTest, TheContentFollowsTheFingerAndTheWindowStays) {
  hand.Press("Row2");
  hand.MoveTo(Service<Input>().CurrentTouch().position + Vector2(30, 110));
  // The first 10 units along the finger's path are swallowed; of the 114 travelled this costs 110
  // / 114 x 10 = 9.65 in height, so the list moves by 100.35.
  const float slack = 10 * 110 / std::hypot(30.0f, 110.0f);
  EXPECT_NEAR(Y(), 110 - slack, 0.01f);
  EXPECT_EQ(view->GetObject().Position().x, 0);
  EXPECT_NEAR(view->Get<Panel>()->FinalRegion().y, -Y(), 0.01f);
  EXPECT_EQ(Heard(), Lines({"started"}));
}

TEST_F(ScrollTest, LetGoItCoastsAsFarAsItsMomentumCarries) {
  view->SetMomentum({0, 10});
  game.Step(0.025);
  // 10 x 0.06 x (0.991^25 - 1) / ln 0.991, leaving 10 x 0.991^25
  EXPECT_NEAR(Y(), 13.429f, 0.01f);
  EXPECT_NEAR(view->Momentum().y, 7.977f, 0.001f);
  // Added up without end, the coasting tends to 10 x 0.06 / -ln 0.991, about 66.4, and it stops on
  // a whole unit.
  Settle();
  EXPECT_NEAR(Y(), 66, 1);
  EXPECT_EQ(Y(), std::round(Y()));
  EXPECT_EQ(Heard(), Lines({"stopped"}));
}

TEST_F(ScrollTest, DraggingGivesMomentumThatFadesWhileTheFingerHoldsStill) {
  hand.Press("Row2");
  const Vector2 at = Service<Input>().CurrentTouch().position;
  hand.MoveTo(at + Vector2(0, 50));
  // 40 is the movement of 50 less the slack of 10; after 25 ms of fading about 7.48 is left.
  EXPECT_NEAR(view->Momentum().y, 40 * 35 * 0.0067f * std::pow(0.991f, 25), 0.01f);
  const float held = Y();
  game.Step(0.025, 40);
  EXPECT_EQ(Y(), held);
  EXPECT_LT(view->Momentum().y, 0.01f);
  hand.Release();
  EXPECT_EQ(Heard(), Lines({"started", "finished", "stopped"}));
}

TEST_F(ScrollTest, TheBarReadsExactlyZeroAtTheStartAndOneAtTheEnd) {
  EXPECT_EQ(bar->Value(), 0);
  hand.Drag("Row3", {0, 300}, 10);
  Settle();
  EXPECT_GT(bar->Value(), 0);
  // Six drags at most, so that a bar that never reads 1 fails the test instead of hanging it.
  for (int i = 0; i < 6 && bar->Value() < 1; ++i) {
    hand.Drag(Screen(0, -150), Screen(0, 150), 5);
    Settle();
  }
  EXPECT_EQ(bar->Value(), 1);
  EXPECT_EQ(Y(), 600);
  hand.Drag(Screen(0, -100), Screen(0, 0), 5);  // beyond the end, and pushed back
  EXPECT_GT(Y(), 600);
  Settle();
  EXPECT_EQ(bar->Value(), 1);
  EXPECT_EQ(Y(), 600);
  bar->SetValue(0.5f);
  EXPECT_EQ(Y(), 300);
  view->ResetPosition();
  EXPECT_EQ(bar->Value(), 0);
}

TEST_F(ScrollTest, AListThatFitsReadsZeroAndNeedNotMove) {
  for (int i = 3; i < 10; ++i) view->GetObject().Find("Row" + std::to_string(i))->SetActive(false);
  view->Remeasure();
  EXPECT_EQ(bar->Value(), 0);
  view->disableDragIfFits = true;
  Listen(*view->GetObject().Find("Row1"));
  // Since the list may not move, a pull of 50 still ends as a click on the row.
  hand.Drag("Row1", {0, 50});
  EXPECT_EQ(Y(), 0);
  EXPECT_EQ(Heard(), Lines({"Row1 down", "Row1 up", "Row1 click"}));
  view->disableDragIfFits = false;
  hand.Press("Row1");
  hand.MoveTo(Screen(0, 250));
  EXPECT_GT(Y(), 0);
  hand.Release();
  Settle();
  EXPECT_EQ(Y(), 0);
}

TEST_F(ScrollTest, ARestrictedListStopsAwayFromItsEnds) {
  // Narrows the range of Y from 0..600 to 100..500: at 700 the way back is -200, and at 0 it is
  // 100.
  view->restriction = {0, 100};
  view->MoveBy({0, 700});
  EXPECT_FLOAT_EQ(view->WayBack().y, -200);
  view->MoveBy({0, -700});
  EXPECT_FLOAT_EQ(view->WayBack().y, 100);
}

TEST_F(ScrollTest, ARowHiddenUnderTheFingerLetsTheListGo) {
  hand.Press("Row1");
  hand.MoveTo(Screen(0, -300));
  EXPECT_LT(Y(), 0);
  view->GetObject().Find("Row1")->SetActive(false);
  EXPECT_FALSE(view->IsPressed());
  Settle();
  EXPECT_EQ(Y(), 0);
}

TEST_F(ScrollTest, ACentringPartIsAskedWhileItCoasts) {
  struct Pages : Centring {
    int asked = 0;
    void Coasting(ScrollView& view) override {
      ++asked;
      view.SetMomentum({0, 0});
    }
  };
  auto& pages = view->GetObject().Attach<Pages>();
  view->centring = pages;
  view->SetMomentum({0, -50});
  game.Step(0.025, 3);
  // Asked in one of the three frames only, because taking away the momentum ends the coasting.
  EXPECT_EQ(pages.asked, 1);
  EXPECT_LT(Y(), 0);  // nothing else brings it back
}

TEST_F(ScrollTest, APanelSpringIsTheSameAtEveryFrameRate) {
  Object& object = view->GetObject();
  PanelSpring::Begin(object, {0, 100, 0});
  game.Step(0.05);
  const float inOne = Y();
  object.SetPosition({0, 0, 0});
  game.Step(0.025, 2);
  EXPECT_NEAR(Y(), inOne, 0.001f);
  // In each of the 50 milliseconds the spring covers a hundredth of what is left, which makes
  // about 39.5 of 100.
  EXPECT_NEAR(Y(), 100 * (1 - std::pow(0.99f, 50)), 0.001f);

  int arrived = 0;
  PanelSpring::Begin(object, {0, 200, 0}, 10, [&] { ++arrived; });
  EXPECT_TRUE(PanelSpring::IsRunning(object));
  game.Time().SetTimeScale(0);  // it runs on real time
  Settle();
  EXPECT_FALSE(PanelSpring::IsRunning(object));
  EXPECT_EQ(Y(), 200);
  EXPECT_EQ(arrived, 1);
}

TEST_F(ScrollTest, TheWheelScrollsWhatIsUnderThePointerUpToItsEnds) {
  const auto turn = [&](Vector2 at, std::initializer_list<float> notches) {
    for (const float one : notches) Service<Input>().Wheel(at, one);
    EXPECT_TRUE(Settle());
    return Y();
  };
  EXPECT_EQ(turn(Screen(0, 0), {-1, -1}), 180);
  // Each notch starts the scrolling anew, but both share one finish and one stop.
  EXPECT_EQ(Heard(), Lines({"started", "started", "finished", "stopped"}));
  EXPECT_EQ(turn(Screen(400, 0), {-1}), 180) << "beside the list";
  EXPECT_EQ(turn(Screen(0, 0), {-50}), 600);
  EXPECT_EQ(turn(Screen(0, 0), {50}), 0);
  MakeBlock("Mask", {}, {2000, 2000}, 0, MakePanel("Dialog", 5));
  EXPECT_EQ(turn(Screen(0, 0), {-1}), 0) << "a dialog covers it";
}

}  // namespace
}  // namespace engine
