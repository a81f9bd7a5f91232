#include <gmock/gmock.h>

#include "support/EngineTest.h"

namespace engine {
namespace {

using Notes = std::vector<std::string>;

/// Writes down which of its hooks ran.
struct Probe : Component {
  Notes* notes = nullptr;
  std::string label;
  Ref<Object> partner;
  std::vector<Ref<Object>> markers;
  int seenAtStart = -1, field = 0;
  std::function<void()> onFrame;

  static void DescribeFields(Fields& fields) {
    fields.Add("notes", &Probe::label)
        .Add("partner", &Probe::partner)
        .Add("markers", &Probe::markers);
  }
  void Note(const std::string& text) {
    if (notes) notes->push_back(label + text);
  }
  void Created() override { Note("created"); }
  void Enabled() override { Note("enabled"); }
  void Disabled() override { Note("disabled"); }
  void FirstFrame() override { seenAtStart = field; }
  void Frame() override {
    if (onFrame) onFrame();
  }
  void Destroyed() override { Note("destroyed"); }
};

class ObjectsTest : public EngineTest {
 protected:
  Object& parent = Object::Make("parent");
  Notes notes;
  Probe& AddProbe(const std::string& label) {
    Probe& probe = Object::Make(label, parent).Attach<Probe>();
    probe.notes = &notes;
    probe.label = label;
    return probe;
  }
};

TEST_F(ObjectsTest, DestroyedChildrenAreGoneAtOnceAndToldAtTheEndOfTheFrame) {
  Ref<Object> a = AddProbe("a").GetObject(), b = AddProbe("b").GetObject(),
              c = AddProbe("c").GetObject();
  Object::Make("below", b);
  c->Destroy();
  a->Destroy();
  b->Destroy();
  Object::Make("new1", parent);
  Object::Make("new2", parent);
  EXPECT_EQ(parent.ChildCount(), 2);
  EXPECT_FALSE(parent.Find("a"));
  EXPECT_FALSE(parent.Find("b/below"));
  EXPECT_FALSE(a);
  EXPECT_THROW(a->Name(), EmptyRef);
  EXPECT_TRUE(notes.empty());
  game.Step();
  EXPECT_EQ(notes, (Notes{"cdisabled", "cdestroyed", "adisabled", "adestroyed", "bdisabled",
                          "bdestroyed"}));
}

TEST_F(ObjectsTest, DestroyNowRunsItsHooksInTheCallAndTheMemoryOutlivesIt) {
  Probe& probe = AddProbe("a");
  probe.onFrame = [&] {
    probe.GetObject().DestroyNow();
    probe.GetObject().Destroy();
    EXPECT_EQ(notes.back(), "adestroyed");
  };
  game.Step(0.025, 2);
}

TEST_F(ObjectsTest, HidingAndShowingEndsRoutinesButNotDelayedCalls) {
  Probe& probe = AddProbe("a");
  bool routineRan = false, callCame = false;
  probe.Start([&]() -> Routine {
    co_await Seconds(5);
    routineRan = true;
  });
  probe.After(5, [&] { callCame = true; });
  notes.clear();
  parent.SetActive(false);
  parent.SetActive(true);
  EXPECT_EQ(notes, (Notes{"adisabled", "aenabled"}));
  game.Step(0.025, 201);
  EXPECT_FALSE(routineRan);
  EXPECT_TRUE(callCame);
}

TEST_F(ObjectsTest, NothingStartsOnAnInactiveObject) {
  Probe& probe = AddProbe("a");
  parent.SetActive(false);
  bool ran = false;
  probe.Start([&]() -> Routine {
    ran = true;
    co_return;
  });
  EXPECT_FALSE(ran);
  EXPECT_EQ(warnings.size(), 1u);
}

TEST_F(ObjectsTest, AComponentMadeInAFrameStartsInTheNextWithItsFieldsSet) {
  Probe& maker = AddProbe("maker");
  Ref<Probe> made;
  maker.onFrame = [&] {
    if (made) return;
    made = maker.GetObject().Attach<Probe>();
    made->field = 7;
  };
  game.Step();
  EXPECT_EQ(made->seenAtStart, -1);
  game.Step();
  EXPECT_EQ(made->seenAtStart, 7);

  int seen = -1;
  struct Passing : Component {
    int* seen = nullptr;
    void FirstFrame() override { *seen = 1; }
  };
  Passing& passing = parent.Attach<Passing>();
  passing.seen = &seen;
  passing.Destroy();
  game.Step(0.025, 2);
  EXPECT_EQ(seen, -1) << "it was gone before its first frame";
}

TEST_F(ObjectsTest, ASwitchedOffComponentOnlyLosesItsFrames) {
  Probe& probe = AddProbe("a");
  int frames = 0, beats = 0, steps = 0;
  probe.onFrame = [&] { ++frames; };
  game.Step();
  probe.SetEnabled(false);
  probe.Every(0.025, 0.025, [&] { ++beats; });
  probe.Start([&]() -> Routine {
    while (true) {
      co_await NextFrame();
      ++steps;
    }
  });
  game.Step(0.025, 10);
  EXPECT_EQ(frames, 1);
  EXPECT_EQ(beats, 10);
  EXPECT_EQ(steps, 10);
}

TEST_F(ObjectsTest, ACopyPointsAtItsOwnParts) {
  Object& map = Object::Make("map", parent);
  Object& marker = Object::Make("marker ", map);
  Object& outside = Object::Make("outside", parent);
  map.Attach<Probe>().partner = marker;
  marker.Attach<Probe>().partner = outside;
  marker.SetActive(false);
  for (const char* name : {"1", "2", "3"}) {
    map.Get<Probe>()->markers.emplace_back(Object::Make(name, map));
  }
  Object& copy = map.Copy();
  EXPECT_THAT(copy.Get<Probe>()->markers,
              testing::ElementsAre(copy.Find("1"), copy.Find("2"), copy.Find("3")));
  EXPECT_EQ(copy.Name(), "map");
  EXPECT_EQ(copy.Parent().Get(), &parent);
  EXPECT_EQ(copy.Get<Probe>()->partner.Get(), copy.Find("marker ").Get());
  EXPECT_EQ(copy.Find("marker ")->Get<Probe>()->partner.Get(), &outside);
  EXPECT_FALSE(copy.Find("marker ")->IsActive());
}

TEST_F(ObjectsTest, PlacesCarryThroughTurnedAndVanishedParents) {
  parent.SetPosition({100, 50, 0});
  parent.SetEuler({0, 90, 0});
  Object& child = Object::Make("child", parent);
  EXPECT_NEAR(parent.Forward().x, 1, 1e-5);
  child.SetPosition({0, 0, 10});
  EXPECT_NEAR(child.WorldPosition().x, 110, 1e-4);
  parent.SetEuler({});
  parent.SetScale(0);
  const Vector3 seen = child.ToLocal({500, 200, 0});
  EXPECT_TRUE(std::isfinite(seen.x) && std::isfinite(seen.y));
  parent.SetScale(2);
  child.SetPosition({10, 0, 0});
  const Vector3 before = child.WorldPosition();
  child.SetParent(game.UiRoot());
  EXPECT_EQ(child.WorldPosition(), before);
  EXPECT_EQ(child.Scale(), Vector3(2));
  EXPECT_EQ(ToEuler(FromEuler({10, 200, 30})).y, 200);

  child.PutUnder(Object::Make("inner", child));  // cannot be, and changes nothing
  EXPECT_EQ(child.WorldPosition(), before);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ObjectsTest, EventsRunTheListAsItStoodWhenRaised) {
  struct Listener : Owner {};
  auto owner = std::make_unique<Listener>(), other = std::make_unique<Listener>();
  Event<> news;
  Notes heard;
  Subscription third;
  bool first = true;
  owner->On(news, [&] {
    heard.push_back("1");
    if (!first) return;
    first = false;
    third.End();
    owner->On(news, [&] { heard.push_back("4"); });
  });
  other->On(news, [&] { heard.push_back("2"); });
  third = owner->On(news, [&] { heard.push_back("3"); });
  news.Raise();
  EXPECT_EQ(heard, (Notes{"1", "2", "3"}));
  heard.clear();
  news.Raise();
  EXPECT_EQ(heard, (Notes{"1", "2", "4"}));
  heard.clear();
  other.reset();
  news.Raise();
  EXPECT_EQ(heard, (Notes{"1", "4"}));

  Event<int&> clearing;
  int sum = 0;
  owner->On(clearing, [&](int& value) { clearing.Clear(), ++value; });
  owner->On(clearing, [&](int&) { throw std::runtime_error("broken"); });
  owner->On(clearing, [&](int& value) { sum = value; });
  int value = 1;
  clearing.Raise(value);
  EXPECT_EQ(sum, 2);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ObjectsTest, CallsKeepTheirBeatAndOrder) {
  struct Maker : Owner {
  } maker;
  Notes heard;
  maker.After(1, [&] { heard.push_back("a"); });
  maker.Every(0.5, 0.5, [&] { heard.push_back("r"); });
  maker.After(1, [&] { heard.push_back("b"); });
  game.Step(0.025, 40);
  EXPECT_EQ(heard, (Notes{"r", "a", "r", "b"}));

  int beats = 0, waits = 0;
  game.Time().SetTimeScale(2);
  Call beat = maker.Every(0.025, 0.025, [&] { ++beats; });
  maker.Start([&]() -> Routine {
    while (true) {
      co_await Seconds(0.02);
      ++waits;
    }
  });
  game.Step(0.025, 10);
  EXPECT_EQ(beats, 20);
  EXPECT_EQ(waits, 10);
  beat = maker.After(1, [] {});  // the handle's old call is cancelled
  game.Step();
  EXPECT_EQ(beats, 20);

  game.Time().SetTimeScale(0);
  int frames = 0, fixed = 0;
  struct Counter : Component {
    int *frames, *fixed;
    Counter(int* frames, int* fixed) : frames(frames), fixed(fixed) {}
    void Frame() override { *frames += Time().FrameTime() == 0; }
    void FixedStep() override { ++*fixed; }
  };
  parent.Attach<Counter>(&frames, &fixed);
  bool real = false;
  maker.After(
      0.1, [&] { real = true; }, CallClock::Real);
  const RoutineHandle held = maker.Start([]() -> Routine { co_await Seconds(0.05); });
  game.Step(0.025, 8);
  EXPECT_TRUE(held.IsRunning());
  EXPECT_EQ(frames, 8);
  EXPECT_EQ(fixed, 0);
  EXPECT_TRUE(real);
}

TEST_F(ObjectsTest, ARoutineWaitsForAnotherHoweverThatEnds) {
  struct Maker : Owner {
  } maker;
  Notes heard;
  const auto inner = [&]() -> Routine {
    heard.push_back("inner");
    co_await NextFrame();
    throw std::runtime_error("broken");
  };
  const RoutineHandle handle = maker.Start([&]() -> Routine {
    co_await inner();
    heard.push_back("outer");
  });
  EXPECT_EQ(heard, (Notes{"inner"}));
  game.Step();
  EXPECT_EQ(heard, (Notes{"inner", "outer"}));
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ObjectsTest, ARoutineMayDestroyItsOwnObject) {
  Probe& probe = AddProbe("a");
  bool wentOn = false;
  probe.Start([&]() -> Routine {
    const std::string held = "still here while the code runs to its next wait";
    probe.GetObject().Destroy();
    EXPECT_EQ(held.size(), 47u);
    co_await NextFrame();
    wentOn = true;
  });
  game.Step(0.025, 3);
  EXPECT_FALSE(wentOn);
}

TEST_F(ObjectsTest, AConditionMayEndItsOwnRoutine) {
  for (const bool fails : {false, true}) {
    Probe& probe = AddProbe("a");
    bool wentOn = false;
    probe.Start([&]() -> Routine {
      co_await Until([&, held = std::string("freed only once the condition has answered")] {
        probe.GetObject().Destroy();
        if (fails) throw std::runtime_error(held);
        return !held.empty();
      });
      wentOn = true;
    });
    game.Step(0.025, 3);
    EXPECT_FALSE(wentOn);
    EXPECT_EQ(TakeErrors().size(), fails ? 1u : 0u);
  }
}

TEST_F(ObjectsTest, WhatFailsAfterItHasEndedItselfIsLoggedAndTheFrameGoesOn) {
  auto owner = std::make_unique<Owner>();
  owner->After(0, [&] {
    owner.reset();
    throw std::runtime_error("the call");
  });
  Probe &first = AddProbe("first"), &second = AddProbe("second");
  first.onFrame = [&] {
    first.GetObject().Destroy();
    throw std::runtime_error("the frame");
  };
  int frames = 0;
  second.onFrame = [&] { ++frames; };
  game.Step(0.025, 3);
  EXPECT_EQ(frames, 3);
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("first: the frame"),
                                                 testing::EndsWith("the call")));
}

}  // namespace
}  // namespace engine
