#include <benchmark/benchmark.h>

#include "Limits.h"
#include "Surroundings.h"
#include "app/time/TimeMgr.h"
#include "app/tools/Effects.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"
#include "features/country_war/live/CampWarSceneEffect.h"
#include "net/messages/CountryWar.pb.h"
#include "ui/Components.h"

// The lanes of the country war, drawn to a real window. The CPU column is the main thread's time.
namespace game {
namespace {

constexpr int kLaneFrames = 40;  // a second

struct LaneBench {
  LaneBench() {
    AddAppTypes(game.Types());
    AddUiTypes(game.Types());
    Resources::SetFolder(InSources("assets"));
    Random().Seed(1);
    field = Skin::Make("Game/CampWar/SceneCampWar", game.UiRoot())->Attach<CampWarSceneEffect>();
    field->InitInfo(1, 2, 1, 1);
    Cwgames state;
    field->InitData(state, true);
    for (const int country : {1, 2}) field->model.SetBuilds(country, "36000:3600:3600:3600");
  }
  ~LaneBench() { game.End(); }

  void Add(int number, char separator) {
    const std::string record = Format("npc{0}:npc:{1}:100:{2}:{3}", number, 101 + number % 3,
                                      ServerNow().value, 1 + number % 3);
    field->model.CreateNpc(1 + number % 2, record, separator);
  }
  void Pass(int seconds) {
    for (int frame = 0; frame < seconds * kLaneFrames; ++frame) game.Step();
  }

  Surroundings surroundings{true};
  Engine game;
  Ref<CampWarSceneEffect> field;
};

/// A frame with 200 soldiers: at most 3 ms. With 0 they came with the entry, and 30 of them are
/// shown; with 1 all are seen walking in.
void LaneFrameDrawn(benchmark::State& state) {
  LaneBench bench;
  for (int number = 0; number < 200; ++number) bench.Add(number, state.range(0) == 0 ? '|' : '-');
  bench.Pass(7);
  Surroundings::MeasureFrames(state);
  state.counters["shown"] = bench.field->model.ShownCount();
}
BENCHMARK(LaneFrameDrawn)
    ->Unit(benchmark::kMillisecond)
    ->Arg(0)
    ->Arg(1)
    ->Iterations(8 * kLaneFrames);

/// A frame during a burst of 500 commands, of which the chat hands over one a frame: well below
/// 25 ms. Once all have arrived, no more than 30 may be "shown".
void LaneCommandBurst(benchmark::State& state) {
  LaneBench bench;
  LaneModel& lanes = bench.field->model;
  for (int number = 0; auto _ : state) {
    if (number % 5 < 3) bench.Add(number, '-');
    if (number % 5 == 3) lanes.DeadNpc(Format("npc{0}", number / 2), 1 + number / 2 % 2);
    if (number % 5 == 4) lanes.SetBuilds(1, Format("36000:{0}:{0}:{0}", 3600 - number));
    ++number;
    bench.game.Step();
  }
  bench.Pass(21);
  state.counters["shown"] = lanes.ShownCount();
}
BENCHMARK(LaneCommandBurst)->Unit(benchmark::kMillisecond)->Iterations(500);

const Limits limits{
    {"LaneFrameDrawn/0", Limit::Milliseconds{3}},
    {"LaneFrameDrawn/1", Limit::Milliseconds{3}},
    {"LaneCommandBurst", Limit::Milliseconds{3}},
    {"LaneCommandBurst", "shown", 30},
};

}  // namespace
}  // namespace game
