/*
 * Presses a button with a simulated touch and checks that its sprite switches to the picture named
 * with -down and its words sink by 2, and that both return on release. One button serves all
 * steps, so each step starts from what the last one left.
 */
#include "engine/widgets/Sprite.h"
#include "engine/widgets/press/PressSprite.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

TEST_F(TouchTest, AButtonShowsThatItIsPressed) {
  Object& button = Object::Make("Button", game.UiRoot());
  auto& sprite = button.Attach<Sprite>();
  sprite.SetAtlas(Atlas::Load("Public/Atlases/Public"));
  sprite.SetSpriteName("btn_3_n");
  button.Attach<TapBox>();
  auto& effect = button.Attach<PressSprite>();
  effect.words = Object::Make("Words", button);

  hand.Press(button);
  EXPECT_EQ(sprite.SpriteName(), "btn_3_n-down");
  EXPECT_EQ(effect.words->Position().y, -2);
  hand.Release();
  EXPECT_EQ(sprite.SpriteName(), "btn_3_n");
  EXPECT_EQ(effect.words->Position().y, 0);

  // A new look given under the finger stays.
  hand.Press(button);
  sprite.SetSpriteName("btn_3_d");
  hand.Release();
  EXPECT_EQ(sprite.SpriteName(), "btn_3_d");
  hand.Press(button);
  EXPECT_EQ(sprite.SpriteName(), "btn_3_d") << "there is no pressed picture of it";
  // Switching the button off with the finger still down has to raise the words as well.
  button.SetActive(false);
  EXPECT_EQ(effect.words->Position().y, 0);
}

}  // namespace
}  // namespace engine
