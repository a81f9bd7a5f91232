#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Engine.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"
#include "support/InSources.h"

namespace engine {
namespace {

struct Busy : Component {
  int frames = 0;
  void Frame() override { ++frames; }
};

/// A full screen in motion: 1,000 frame hooks, 1,000 delayed calls and 500 tweens in every frame.
/// Of the 25 ms that a frame has, they may take one.
void MovingFrame(benchmark::State& state) {
  Engine game;
  int calls = 0;
  for (int i = 0; i < 1000; ++i) {
    Busy& busy = Object::Make("busy", game.UiRoot()).Attach<Busy>();
    busy.Every(0, 0.025, [&calls] { ++calls; });
    if (i % 2) continue;
    Tween::Move(busy.GetObject(), {100, 50, 0},
                {.seconds = 0.3f, .curve = 2, .repeat = TweenRepeat::BackAndForth});
  }
  game.Step();
  for (auto _ : state) game.Step();
  state.counters["calls a frame"] = double(calls) / double(game.Time().FrameNumber());
}
BENCHMARK(MovingFrame)->Unit(benchmark::kMillisecond);

/// The clips of sixteen running generals.
void FrameOfPuppets(benchmark::State& state) {
  Resources::SetFolder(InSources("assets"));
  Engine game;
  for (int i = 0; i < 16; ++i) {
    const Ref<Object> general = Skin::Make("Puppets/General", game.UiRoot(), {i * 60 - 480, 0, 0});
    general->SetScale(80);
    general->Get<Clips>()->Play("run");
  }
  game.Step();
  for (auto _ : state) game.Step();
}
BENCHMARK(FrameOfPuppets)->Unit(benchmark::kMillisecond);

const Limits limits{
    {"MovingFrame", Limit::Milliseconds{1}},
    {"FrameOfPuppets", Limit::Milliseconds{0.1}},
};

}  // namespace
}  // namespace engine
