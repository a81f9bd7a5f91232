/*
 * Checks the moving parts of the interface: carousels, fanned lists, springs, fades, sliding panes
 * and effects that end by themselves. Where a test needs a skin, Make writes it as XML, builds it
 * below the root and runs one frame so that the parts can set themselves up. The tests then click,
 * drag or call the part, step a known number of frames, and compare places, looks and callbacks.
 * Several of them look both before and after a motion should end, so the frame counts carry
 * meaning.
 */
#include "engine/motion/Shape.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/Sprite.h"
#include "support/UiTest.h"
#include "support/WrittenAssets.h"
#include "ui/carousel/EVerticalFanScrollView.h"
#include "ui/carousel/InertialMotor.h"
#include "ui/carousel/RoundAllItem.h"
#include "ui/motion/EDestroyGameObject.h"
#include "ui/motion/FXWarmmingUpLabel.h"
#include "ui/motion/PSpringPosition.h"
#include "ui/motion/SlidePane.h"
#include "ui/motion/TransparentFade.h"

namespace game {
namespace {

/// Things that turn, fan out, spring and fade.
class TurningTest : public UiTest {
 protected:
  // The result is the first node of the given skin, while "made" keeps the root for finding its
  // siblings. A further call writes over the same file and replaces that reference.
  Object& Make(const std::string& skin) {
    assets.Write("Made.skin.xml", "<skin><Panel/>" + skin + "</skin>");
    made = Skin::Make("Made", game.UiRoot());
    game.Step();
    return *made->Child(0);
  }
  static std::vector<int> Angles(CyclicCarousel3D& wheel) {
    std::vector<int> angles;
    for (int i = 0; i < wheel.Count(); ++i) {
      const Vector3 at = wheel.GetObjectByIndex(i)->Position();
      // Measured from the centre of the wheel, with 0 pointing along x, where the chosen item
      // rests. Rounding to whole degrees hides small float errors.
      angles.push_back(int(std::lround(glm::degrees(std::atan2(at.y, at.x)))));
    }
    return angles;
  }
  using Degrees = std::vector<int>;

  WrittenAssets assets;
  Ref<Object> made;
  Owner listener;
};

TEST_F(TurningTest, AWheelTurnsAndComesToRestInItsSlots) {
  Object& object = Make(R"(
    <node name="Wheel"><Carousel NeedNum="5"/><CarouselMotor/><CarouselCentring/>
      <node name="Item"><Sprite size="100,60"/><TapBox/><DragCarousel Carousel="@/Wheel"/></node>
    </node>)");
  auto& wheel = *object.Get<CyclicCarousel3D>();
  EXPECT_EQ(Angles(wheel), (Degrees{60, 30, 0, -30, -60}));
  // An arc of 30 degrees, the distance between two slots. Moving by it turns each item by 30; the
  // one at 60 would leave the visible arc and comes in again at -60.
  const float slot = wheel.radius * 3.14159265f / 6;
  wheel.Move(slot);
  EXPECT_EQ(Angles(wheel), (Degrees{-60, 60, 30, 0, -30}));
  // 1.4 slots are 42 degrees, which leaves item 1 at 18. Play snaps to the nearest slot, 30, so
  // the wheel ends one slot back and not two.
  wheel.Move(-slot * 1.4f);
  wheel.Play();
  EXPECT_EQ(Angles(wheel), (Degrees{60, 30, 0, -30, -60}));

  std::vector<int> centred;
  object.Get<CarouselCenterOnChild>()->onCenter = [&](Object& item) {
    centred.push_back(wheel.GetIndexByObject(item));
  };
  // Item 4 stands at -60, so the click turns the wheel by 60: item 2 goes from 0 to 60, and item 0
  // wraps round to -30.
  hand.Click(wheel.GetObjectByIndex(4));
  game.Step(0.025, 60);
  EXPECT_EQ(Angles(wheel), (Degrees{-30, -60, 60, 30, 0}));
  hand.Drag(wheel.GetObjectByIndex(3), {0, 200});
  game.Step(0.025, 200);
  // Where the swing ends is left open; what counts is that the items stop within a degree of a
  // multiple of 30 and that the last item told is the one nearest the centre.
  for (const int angle : Angles(wheel)) EXPECT_NEAR(std::remainder(angle, 30), 0, 1);
  EXPECT_EQ(centred.back(), wheel.GetClosestToCenterIndex());
}

TEST_F(TurningTest, AFanPushesRowsAsideByTheirDistanceFromTheLine) {
  std::string rows;
  for (int i = 0; i < 5; ++i) {
    rows += "<node name=\"" + std::to_string(i) +
            "\"><Sprite size=\"500,80\" depth=\"3\"/><TapBox/><DragScroll/></node>";
  }
  Object& object = Make(R"(<node name="Fan"><Panel clip="0,0,600,400"/><ScrollView/><FanView/>)" +
                        rows + "</node>");
  auto& fan = *object.Get<EVerticalFanScrollView>();
  fan.Reset(1);
  const auto place = [&](const char* row) { return Vector2(object.Find(row)->Position()); };
  EXPECT_EQ(place("1"), Vector2(50, 0));
  EXPECT_NEAR(place("0").y, 106.67, 0.01);
  // Rows move aside by 0.625 of their distance from the line: 50 - 106.67 * 0.625 is about -16.67.
  EXPECT_NEAR(place("0").x, 50 - 106.67 * 0.625, 0.01);
  EXPECT_NEAR(object.Get<ScrollView>()->restriction.y, 266.67, 0.01);
  // The chosen row is lifted from depth 3 to 7, above its neighbours, and the others are dimmed to
  // half brightness.
  EXPECT_EQ(object.Find("1")->Get<Sprite>()->Depth(), 7);
  EXPECT_EQ(object.Find("0")->Get<Sprite>()->GetColor().r, 0.5f);

  int changes = 0;
  listener.On(fan.onSelectChange, [&] { ++changes; });
  fan.SelectAt(2, true);
  // The move takes 20 frames, or 0.5 s. It must still be under way after 19 and be over after one
  // more.
  game.Step(0.025, 19);
  EXPECT_TRUE(fan.moving());
  game.Step();
  EXPECT_FALSE(fan.moving());
  EXPECT_EQ(fan.selectedIndex(), 2);
  EXPECT_EQ(changes, 1);
  fan.SelectAt(4, false);
  EXPECT_EQ(fan.selectedIndex(), 4);
  EXPECT_EQ(place("4").x, 50);
  // The rows end at 4, so this index is refused with a warning.
  fan.SelectAt(5, false);
  EXPECT_EQ(warnings.size(), 1u);
  hand.Drag("Fan/4", {0, -120});
  ASSERT_TRUE(Settle());
  EXPECT_LT(fan.selectedIndex(), 4);
  EXPECT_FALSE(fan.moving());
}

TEST_F(TurningTest, ARoundSelectorChoosesTheItemInTheMiddle) {
  Make(R"(<node name="Ring"><RoundSelector r="200" itemPrefab="@Item"/>
      <node name="Item" active="0"><Sprite size="60,60"/><TapBox/></node></node>)");
  auto& ring = *made->Find("Ring")->Get<RoundAllItem>();
  std::vector<int> filled, told;
  ring.onItemCallBack = [&](Object&, int index) { filled.push_back(index); };
  ring.onClickItemCallBack = [&](Object&, int index) { told.push_back(index); };
  ring.SetData(7);
  // Seven places are filled from one end to the other, starting with the last index. That puts
  // index 2 in the fourth place, the middle, and this first choice is not told.
  EXPECT_EQ(filled, (std::vector<int>{6, 0, 1, 2, 3, 4, 5}));
  EXPECT_EQ(ring.SelectedIndex(), 2);
  EXPECT_EQ(told, std::vector<int>{});
  const Vector3 chosenPlace = ring.ItemOf(2)->Position();

  ring.updateClickMove(5);
  // Choosing what is already chosen tells nothing more. The place changes at once, while the size
  // still has to grow to 1.17 over the next frames.
  ring.updateClickMove(5);
  EXPECT_EQ(told, (std::vector<int>{5}));
  EXPECT_LT(glm::distance(ring.ItemOf(5)->Position(), chosenPlace), 0.1f);
  ASSERT_TRUE(Settle());
  EXPECT_FLOAT_EQ(ring.ItemOf(5)->Scale().x, 1.17f);
  EXPECT_FLOAT_EQ(ring.ItemOf(2)->Scale().x, 1);

  filled.clear();
  hand.Drag(ring.ItemOf(5), {0, 130});  // by about one item
  // With 5 in the middle the ring runs 2, 3, 4, 5, 6, 0, 1. One step on, item 2 leaves the front
  // and joins the end, so it alone is filled again.
  EXPECT_EQ(filled, std::vector{2}) << "what changes ends is filled again";
  game.Step(0.025, 100);
  EXPECT_EQ(told, (std::vector<int>{5, 6}));
  EXPECT_LT(glm::distance(ring.ItemOf(6)->Position(), chosenPlace), 0.1f);

  ring.Drag({0, 30});
  EXPECT_LT(glm::distance(ring.ItemOf(6)->Position(), chosenPlace), 0.1f) << "one move behind";
  // Each drag applies the movement of the one before, so this empty move brings in the 30 from
  // above.
  ring.Drag({0, 0});
  const Vector3 turned = ring.ItemOf(6)->Position();
  EXPECT_GT(turned.y, chosenPlace.y + 10);
  hand.Press(ring.ItemOf(6));
  EXPECT_EQ(ring.ItemOf(6)->Position(), turned) << "only a release snaps";
  hand.Release();

  ring.SetData(0);
  game.Step();
  // The one child left is the hidden template. The press that follows has to cope with a ring that
  // has no items.
  EXPECT_EQ(made->Find("Ring")->ChildCount(), 1);
  ring.Press(true);
}

TEST_F(TurningTest, ASpringArrivesAndTells) {
  Object& object = Object::Make("thing", game.UiRoot());
  int arrived = 0;
  PSpringPosition::Begin(object, {100, 0, 0}).onFinished = [&](PSpringPosition& spring) {
    // A new spring starts from within the callback of the one that has just ended. The count stays
    // at 1, so the second arrival is not told to the first handler.
    if (++arrived == 1) PSpringPosition::Begin(spring.GetObject(), {0, 50, 0});
  };
  game.Step();
  // One frame is worked through as 25 small steps, each covering a hundredth of the way that is
  // left, which gives about 22.2.
  EXPECT_NEAR(object.Position().x, 100 * (1 - std::pow(0.99, 25)), 0.01);
  game.Step(0.025, 60);
  EXPECT_EQ(object.Position(), Vector3(0, 50, 0));
  EXPECT_EQ(arrived, 1);
}

TEST_F(TurningTest, ModelsFadeOnGameTimeAndGetTheirLooksBack) {
  Object& model = Object::Make("model", game.Root3D());
  auto& shape = model.Attach<Shape>();
  TransparentFade::Fade(model, 0, 0.5f);
  // At 0.5 a second, 40 frames make one second and half the fade. The whole takes two seconds,
  // after which the material and the object are as they were.
  game.Step(0.025, 40);
  EXPECT_EQ(shape.GetMaterial().look.kind, Look::Fade);
  EXPECT_NEAR(shape.GetMaterial().Number("_Alpha"), 0.5, 0.02);
  game.Step(0.025, 41);
  EXPECT_EQ(shape.GetMaterial().look.kind, Look::Plain);
  EXPECT_FALSE(model.Get<TransparentFade>());

  TransparentFade::Fade(model, 0, 0.5f);
  TransparentFade::StopFade(model);
  // No frame passes between the stop and this new fade, so what is left of the stopped one must
  // not end it.
  TransparentFade::Fade(model, 0, 0.5f);
  game.Step(0.025, 2);
  EXPECT_EQ(shape.GetMaterial().look.kind, Look::Fade) << "begun in the frame of a stop";
  TransparentFade::StopFade(model);
  EXPECT_EQ(shape.GetMaterial().look.kind, Look::Plain);

  // The reference turns empty when the object is destroyed. From then on "model" must not be
  // touched.
  const Ref<Object> gone = model;
  TransparentFade::Fade(model, 1, 0, 0.5f, true, false);
  game.Step(0.025, 82);
  EXPECT_FALSE(gone);
}

TEST_F(TurningTest, ThingsThatComeAndGo) {
  Make(R"(<node name="Pane" active="0"><Sprite size="100,60"/></node>
    <node name="Effect"><EndAfter timeSpan="0.5" isActive="1"/></node>
    <node name="Words"><RisingWords/><node name="Label"><Label/></node></node>)");
  struct Screen : PartOwner {
    // Declared before the pane, so that it is already set when the pane is built with a pointer to
    // this screen.
    Ref<Object> root;
    explicit Screen(Ref<Object> root) : root(root) {}
    Ref<Object> PartRoot() const override { return root; }
    std::string PartOwnerName() const override { return "a screen"; }
    SlidePane pane{this, "Pane", {.hidden = {-900, 0, 0}, .shown = {-300, 0, 0}}};
  } screen(made);
  const Ref<Object> pane = made->Find("Pane"), effect = made->Find("Effect");
  screen.pane.Open();
  EXPECT_LT(pane->Position().x, -800);
  ASSERT_TRUE(Settle());
  EXPECT_EQ(pane->Position(), Vector3(-300, 0, 0));
  screen.pane.Close();
  ASSERT_TRUE(Settle());
  EXPECT_FALSE(pane->IsActive());

  // The effect has been running since Make, so its 0.5 s are surely over. Switching it on again
  // starts the time anew: 10 frames are 0.25 s, 21 are 0.525 s.
  game.Step(0.025, 20);
  EXPECT_FALSE(effect->IsActive());
  effect->SetActive(true);
  game.Step(0.025, 10);
  EXPECT_TRUE(effect->IsActive());
  game.Step(0.025, 11);
  EXPECT_FALSE(effect->IsActive());

  const Ref<Object> words = made->Find("Words");
  words->Get<FXWarmmingUpLabel>()->InitData("+5", Color{1, 0, 0, 1});
  game.Step(0.025, 40);
  EXPECT_EQ(words->Find("Label")->Get<Label>()->GetColor(), (Color{1, 0, 0, 1}));
  // After one second the words still had their full colour; 61 frames, about 1.5 s, see the whole
  // object destroyed.
  game.Step(0.025, 21);
  EXPECT_FALSE(words);
}

TEST_F(TurningTest, SpritesGetTheAtlasesOfTheirKinds) {
  assets.Write("white.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)");
  assets.Write("Icon/PropAtlas.atlas.xml", R"(<atlas><sprite name="coin" file="white"/></atlas>)");
  // Sprites and types are paired by their position in the two lists. There are three sprites but
  // two types, so the last sprite goes without an atlas.
  Make(R"(<AtlasTag uiSprites="@A|@B|@C" assetTypes="15|15"/>
    <node name="A"><Sprite name="coin"/></node><node name="B"><Sprite/></node>
    <node name="C"><Sprite/></node>)");
  EXPECT_TRUE(made->Find("A")->Get<Sprite>()->GetAtlas()->Has("coin"));
  EXPECT_TRUE(made->Find("B")->Get<Sprite>()->GetAtlas());
  EXPECT_FALSE(made->Find("C")->Get<Sprite>()->GetAtlas());
}

}  // namespace
}  // namespace game
