/*
 * Sets progress bars and sliders by code and by finger, and presses buttons that shrink or move
 * while held. The fixture adds nothing to TouchTest, whose hand presses at screen points and whose
 * listener and Heard() tell what came of it.
 */
#include "engine/widgets/Slider.h"
#include "engine/widgets/press/PressOffset.h"
#include "engine/widgets/press/PressScale.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

class BarsTest : public TouchTest {};

TEST_F(BarsTest, AValueStaysWithinItsBounds) {
  auto& bar = Object::Make("Bar", game.UiRoot()).Attach<ProgressBar>();
  int changes = 0;
  listener.On(bar.changed, [&] { ++changes; });
  // The last value is not a number and must read as 0. Five changes are due for six cases, because
  // the second 0.5 alters nothing.
  const std::pair<float, float> cases[] = {{0.5f, 0.5f}, {0.5f, 0.5f}, {7, 1},
                                           {-1, 0},      {0.2f, 0.2f}, {0.0f / 0.0f * 1, 0}};
  for (const auto& [set, read] : cases) {
    bar.SetValue(set);
    EXPECT_EQ(bar.Value(), read);
  }
  EXPECT_EQ(changes, 5);
}

TEST_F(BarsTest, AFingerSetsASlider) {
  Object& object = MakeBlock("Volume", {100, 0, 0}, {200, 20});
  auto& slider = object.Attach<Slider>();
  slider.knob = Object::Make("Knob", object);
  int finished = 0;
  listener.On(slider.dragFinished, [&] { ++finished; });
  // The bar is centred at 100 and 200 wide, so it runs from 0 to 200, and 50 is a quarter of the
  // way.
  hand.Press(Screen(50, 0));
  EXPECT_FLOAT_EQ(slider.Value(), 0.25f);
  hand.MoveTo(Screen(150, 0));
  EXPECT_FLOAT_EQ(slider.Value(), 0.75f);
  // The knob is placed from the middle of the bar: 150 - 100 = 50.
  EXPECT_FLOAT_EQ(slider.knob->Position().x, 50);
  hand.MoveTo(Screen(400, 0));
  EXPECT_EQ(slider.Value(), 1);
  hand.Release();
  EXPECT_EQ(finished, 1);
  slider.SetEnabled(false);
  hand.Click(Screen(50, 0));
  EXPECT_EQ(slider.Value(), 1);
}

TEST_F(BarsTest, AButtonShrinksUnderTheFingerAndIsStillClickedAtItsEdge) {
  Object& button = MakeBlock("Button", {}, {200, 100});
  button.SetScale(1.5f);
  auto& effect = button.Attach<PressScale>();
  effect.press = Vector3(0.5f);
  Listen(button);
  // At scale 1.5 the button reaches 150 to the side, so 148 is just inside. Shrunk to 0.75 it
  // reaches only 75, yet the release must still click.
  hand.Press(Screen(148, 0));
  game.Step(0.025, 10);
  EXPECT_FLOAT_EQ(button.Scale().x, 0.75f);
  hand.Release();
  EXPECT_EQ(Heard().back(), "Button click");
  game.Step(0.025, 10);
  EXPECT_EQ(button.Scale(), Vector3(1.5f));

  hand.Press("Button");
  game.Step(0.025, 10);
  // Disabling the effect during a press restores the scale at once, without a step, and the press
  // still ends in a click.
  effect.SetEnabled(false);
  EXPECT_EQ(button.Scale(), Vector3(1.5f));
  hand.Release();
  EXPECT_EQ(Heard().back(), "Button click");
}

TEST_F(BarsTest, AButtonMovesUnderTheFinger) {
  Object& button = MakeBlock("Button", {10, 0, 0}, {200, 100});
  button.Attach<PressOffset>().press = {0, -4, 0};
  hand.Press("Button");
  game.Step(0.025, 10);
  EXPECT_FLOAT_EQ(button.Position().y, -4);
  hand.Release();
  game.Step(0.025, 10);
  EXPECT_EQ(button.Position(), Vector3(10, 0, 0));
}

}  // namespace
}  // namespace engine
