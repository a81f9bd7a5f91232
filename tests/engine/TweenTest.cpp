#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/layout/Table.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

using Notes = std::vector<std::string>;

struct Hearer : Component {
  std::string heard;
  void Created() override {
    OnMessage("Arrived", [this](const std::string&) { heard += "arrived "; });
  }
};

class TweenTest : public EngineTest {
 protected:
  Object& box = Object::Make("box");
  Hearer& owner = box.Attach<Hearer>();
  Notes notes;

  std::function<void()> Note(std::string text) {
    return [this, text] { notes.push_back(text); };
  }
};

TEST(EaseTest, CurvesGoThroughTheirPoints) {
  struct {
    int curve;
    float time, place;
  } cases[] = {
      {Ease::Linear, 0.3f, 0.3f},
      {5, 0.3f, 0.3f},
      {46, 0.3f, 0.3f},
      {-1, 0.3f, 0.3f},
      {Ease::QuadOut, 0.25f, 0.4375f},
      {Ease::QuadIn, 0.25f, 0.0625f},
      {Ease::QuadInOut, 0.25f, 0.125f},
      {Ease::QuadOutIn, 0.25f, 0.375f},
      {Ease::ExpoOut, 0.1f, 0.5f},
      {Ease::ExpoIn, 0.9f, 0.5f},
      {Ease::ExpoInOut, 0.45f, 0.25f},
      {Ease::CubicIn, 0.5f, 0.125f},
      {Ease::CubicOut, 0.5f, 0.875f},
      {Ease::QuartOut, 0.5f, 0.9375f},
      {Ease::QuintIn, 0.5f, 0.03125f},
      {Ease::QuintOutIn, 0.75f, 0.515625f},
      {Ease::CircIn, 0.6f, 0.2f},
      {Ease::CircOut, 0.4f, 0.8f},
      {Ease::SineOut, 1 / 3.0f, 0.5f},
      {Ease::SineInOut, 0.25f, 0.35355339f},
      {Ease::SineOutIn, 0.25f, 0.35355339f},
      {Ease::SineInOut, 0.75f, 0.64644661f},
      {Ease::ElasticIn, 0, -0.00048828f},
      {Ease::ElasticInOut, 0, 0.0000848f},
      {Ease::ElasticOut, 0.3f, 0.875f},
      {Ease::ElasticInOut, 0.5f, 0.5f},
      {Ease::BounceOut, 0.5f, 0.765625f},
      {Ease::BounceIn, 0.5f, 0.234375f},
      {Ease::BounceInOut, 0.75f, 0.8828125f},
      {Ease::BackIn, 0.5f, -0.0876975f},
      {Ease::BackOut, 0.5f, 1.0876975f},
      {Ease::BackInOut, 0.25f, -0.0996818f},
      {Ease::BackOutIn, 0.25f, 0.54384875f},
  };
  for (const auto& [curve, time, place] : cases) {
    EXPECT_NEAR(Ease::At(curve, time), place, 1e-5f) << "curve " << curve << " at " << time;
  }
  EXPECT_FLOAT_EQ(Ease::At(Ease::QuadIn, 1, 10, 20, 2), 15);
}

TEST(EaseTest, EveryCurveBeginsAndEndsInPlace) {
  for (int curve = Ease::QuadOut; curve <= Ease::BackOutIn; ++curve) {
    EXPECT_NEAR(Ease::At(curve, 0), 0, 0.0005f) << curve;
    EXPECT_EQ(Ease::At(curve, 1), 1) << curve;
  }
}

TEST_F(TweenTest, MovesInRealTimeWhileTheGameStandsStill) {
  game.Time().SetTimeScale(0);
  Tween& tween =
      Tween::Move(box, {100, 0, 0}, {.from = Vector3(20, 0, 0), .finished = Note("end")});
  EXPECT_EQ(box.Position().x, 20);
  game.Step(0.025, 4);
  EXPECT_NEAR(box.Position().x, 60, 0.01f);
  game.Step(0.025, 3);
  EXPECT_TRUE(notes.empty());
  EXPECT_TRUE(Tween::RunsOnOrAbove(Object::Make("inside", box), TweenKind::Position));
  EXPECT_TRUE(game.Service<Tweens>().AreSomeMoving());
  game.Step();
  EXPECT_EQ(notes, Notes{"end"});
  EXPECT_EQ(box.Position().x, 100);
  EXPECT_FALSE(tween.IsRunning());
  EXPECT_FALSE(game.Service<Tweens>().AreSomeMoving());
}

TEST_F(TweenTest, AnotherOfTheSameKindReplacesTheRunningOneWithItsEnd) {
  Tween& first = Tween::Move(box, {100, 0, 0}, {.finished = Note("first")});
  owner.On(first.onFinished, Note("added to first"));
  Tween::Grow(box, Vector3(2), {.finished = Note("scale")});
  game.Step(0.025, 4);
  Tween::MoveInWorld(box, {0, 100, 0}, {.finished = Note("second")});
  game.Step(0.025, 4);
  EXPECT_EQ(notes, Notes{"scale"});
  game.Step(0.025, 10);
  EXPECT_EQ(notes, (Notes{"scale", "second"}));
  EXPECT_EQ(box.Position(), Vector3(0, 100, 0));
  EXPECT_EQ(box.Scale(), Vector3(2));
}

TEST_F(TweenTest, NoDurationEndsInThisFrameButNotInsideTheCall) {
  owner.After(0, [this] {
    Tween::FadeTo(box, 0.5f, {.seconds = 0, .finished = Note("end")});
    EXPECT_EQ(box.Alpha(), 0.5f);
    notes.push_back("call");
  });
  game.Step();
  EXPECT_EQ(notes, (Notes{"call", "end"}));
  // Started at the end of another tween, it reports in the next frame.
  notes.clear();
  Tween::FadeTo(box, 1, {.seconds = 0, .finished = [this] {
                           Tween::Grow(box, Vector3(3), {.seconds = 0, .finished = Note("next")});
                         }});
  game.Step();
  EXPECT_EQ(box.Scale().x, 3);
  EXPECT_TRUE(notes.empty());
  game.Step();
  EXPECT_EQ(notes, Notes{"next"});
}

TEST_F(TweenTest, StandsStillWhileHidden) {
  box.SetActive(false);
  Tween::Move(box, {5, 0, 0}, {.seconds = 0, .finished = Note("hidden")});
  EXPECT_EQ(box.Position().x, 5);
  owner.After(2, [this] {
    box.SetActive(true);
    Tween::Move(box, {10, 0, 0}, {.seconds = 1, .finished = Note("shown")});
  });
  game.Step(0.025, 80);
  EXPECT_TRUE(notes.empty());
  game.Step(0.025, 20);
  box.SetActive(false);
  game.Step(0.025, 100);
  EXPECT_NEAR(box.Position().x, 7.625f, 0.001f);  // the frame that started it counts
  box.SetActive(true);
  game.Step(0.025, 20);
  EXPECT_EQ(notes, Notes{"shown"});
}

TEST_F(TweenTest, DelayShowsTheFirstValueAndKeepsTheBeat) {
  Tween::Move(box, {10, 0, 0}, {.from = Vector3(0), .seconds = 0.1f, .delay = 0.03f});
  box.SetPosition({7, 0, 0});
  game.Step(0.025);
  EXPECT_EQ(box.Position().x, 7);
  game.Step(0.025);
  EXPECT_NEAR(box.Position().x, 2, 0.01f);
}

TEST_F(TweenTest, RepeatsUntilItIsSwitchedOff) {
  Tween& round =
      Tween::Move(box, {10, 0, 0}, {.seconds = 0.1f, .repeat = TweenRepeat::BackAndForth});
  Tween& loop = Tween::Turn(box, {0, 0, 100}, {.seconds = 0.1f, .repeat = TweenRepeat::Loop});
  game.Step(0.025, 7);
  EXPECT_NEAR(box.Position().x, 2.5f, 0.01f);
  EXPECT_NEAR(box.Euler().z, 75, 0.01f);
  game.Step(0.025, 3);
  EXPECT_NEAR(box.Position().x, 5, 0.01f);
  EXPECT_NEAR(box.Euler().z, 50, 0.01f);
  loop.SetEnabled(false);
  round.Destroy();
  EXPECT_FALSE(loop.IsRunning());
  game.Step(0.025, 3);
  EXPECT_NEAR(box.Position().x, 5, 0.01f);
  EXPECT_NEAR(box.Euler().z, 50, 0.01f);
}

TEST_F(TweenTest, StaysOnItsObjectToBePlayedAgain) {
  Tween::Move(box, {10, 0, 0}, {.seconds = 0.1f, .finished = Note("end")});
  game.Step(0.025, 4);
  const Ref<Tween> tween = Tween::Find(box, TweenKind::Position);
  tween->Play(false);
  game.Step(0.025, 1);
  EXPECT_NEAR(box.Position().x, 7.5f, 0.01f);
  tween->Play(true);
  game.Step(0.025, 1);
  EXPECT_EQ(box.Position().x, 10);
  tween->Play();
  EXPECT_EQ(box.Position().x, 0);
  game.Step(0.025, 4);
  EXPECT_EQ(notes, (Notes{"end", "end", "end"}));
  tween->SetToStart();
  game.Step();
  EXPECT_EQ(box.Position().x, 0);
}

TEST_F(TweenTest, ReportsTheSetHandlerThenTheAddedThenItsMessage) {
  Object& other = Object::Make("other");
  Hearer& told = other.Attach<Hearer>();
  Tween& tween = Tween::Move(box, {1, 0, 0},
                             {.finished = Note("set"), .message = "Arrived", .listener = other});
  owner.On(tween.onFinished, Note("added"));
  game.Step(0.025, 8);
  EXPECT_EQ(notes, (Notes{"set", "added"}));
  EXPECT_EQ(told.heard, "arrived ");
  EXPECT_EQ(owner.heard, "");
  // An end that removes everything does no harm.
  Tween::Move(box, {2, 0, 0}, {.finished = [this] { box.Destroy(); }, .message = "Arrived"});
  game.Step(0.025, 8);
}

TEST_F(TweenTest, MovesWidgetsAndWhatIsLaidOutAroundThem) {
  Table& table = Object::Make("rows", game.UiRoot()).Attach<Table>();
  Object& row = Object::Make("row", table.GetObject());
  Object& next = Object::Make("next", table.GetObject());
  PictureWidget& widget = row.Attach<PictureWidget>();
  next.Attach<PictureWidget>();
  widget.SetPivot(Pivot::TopLeft);
  table.LayOut();
  const float before = next.Position().y;
  Tween::Start(row, TweenKind::Height, Vector3(201), {.laysOut = true});
  Tween::Paint(row, {0, 1, 0.5f, 0}, {.from = Vector3(1, 1, 1), .seconds = 0.1f});
  game.Step(0.025, 2);
  EXPECT_EQ(widget.Height(), 125);
  EXPECT_EQ(widget.GetColor(), (Color{0.5f, 1, 0.75f, 0.5f}));
  EXPECT_NEAR(next.Position().y, before - 25, 0.51f);
  game.Step(0.025, 6);
  EXPECT_EQ(widget.Height(), 201);
}

TEST_F(TweenTest, AnEndThatStartsTheNextOneTellsOnlyItsOwnHearers) {
  Tween::Move(box, {1, 0, 0}, {.seconds = 0, .finished = [this] {
                                 notes.push_back("first");
                                 Tween& next = Tween::Move(box, {2, 0, 0});
                                 owner.On(next.onFinished, Note("next"));
                               }});
  game.Step();
  EXPECT_EQ(notes, Notes{"first"});
  game.Step(0.025, 8);
  EXPECT_EQ(notes, (Notes{"first", "next"}));
}

TEST_F(TweenTest, TurnsBackTheShortWayAndRoundAsGiven) {
  box.SetEuler({0, 0, -10});
  Tween::Turn(box, {0, 0, 0});
  game.Step(0.1);
  EXPECT_NEAR(box.Euler().z, 355, 0.01f);
  game.Step(0.1);
  Tween::Turn(box, {0, 0, 360});
  game.Step(0.1);
  EXPECT_NEAR(box.Euler().z, 180, 0.01f);
}

TEST_F(TweenTest, AuthoredOnesStartAloneAndSoDoTheirCopies) {
  Object& node = Object::MakeAsleep("node");
  const ComponentType& type = ComponentType::Of<Tween>();
  const Ref<Component> tween = node.Attach(type);
  const FieldPlace place{&node, &node};
  for (const auto& [name, text] : std::vector<std::pair<std::string, std::string>>{
           {"kind", "Position"}, {"from", "0,-50"}, {"seconds", "0.1"}, {"message", "Arrived"}}) {
    EXPECT_TRUE(type.fields.Find(name)->read(*tween, text, place)) << name;
  }
  node.Attach<Hearer>();
  node.SetPosition({0, 30, 0});
  node.Wake();
  EXPECT_EQ(node.Position().y, -50);
  game.Step(0.025, 2);
  EXPECT_NEAR(node.Position().y, -10, 0.01f);
  Object& copy = node.Copy();
  EXPECT_EQ(copy.Position().y, -50);
  game.Step(0.025, 2);
  EXPECT_EQ(node.Position().y, 30);
  EXPECT_EQ(node.Get<Hearer>()->heard, "arrived ");
  EXPECT_EQ(copy.Get<Hearer>()->heard, "");
}

}  // namespace
}  // namespace engine
