#include <benchmark/benchmark.h>

#include <pugixml.hpp>

#include "Allocations.h"
#include "Limits.h"
#include "WideScreen.h"
#include "engine/skins/Skin.h"
#include "ui/PanelMgr.h"

namespace engine {
namespace {

/// Making a skin of 200 nodes. "ratio" to parsing its bare XML: at most 5.
void MakeSkin(benchmark::State& state) {
  const WideScreen screen;
  Engine engine;
  Skin::Make("Screen", engine.UiRoot())->Destroy();
  engine.Step();
  using Time = std::chrono::steady_clock;
  Time::duration ours{}, theirs{};
  for (auto _ : state) {
    const auto start = Time::now();
    const Ref<Object> made = Skin::Make("Screen", engine.UiRoot());
    const auto middle = Time::now();
    {
      pugi::xml_document document;  // gives its memory back, as whoever parses a file has it do
      benchmark::DoNotOptimize(document.load_buffer(screen.Text().data(), screen.Text().size()));
    }
    ours += middle - start;
    theirs += Time::now() - middle;
    state.PauseTiming();
    made->Destroy();
    engine.Step();
    state.ResumeTiming();
  }
  state.counters["ratio"] = double(ours.count()) / double(theirs.count());
}
BENCHMARK(MakeSkin)->Unit(benchmark::kMicrosecond);

class PanelWide final : public game::PanelBase {
 public:
  static constexpr game::DialogSpec spec{
      .panelSign = game::PanelName::PanelHelp, .skin = "Screen", .showStyle = Nomal};
};

/// Opening a dialog of 200 nodes, from the call to the end of the frame that shows it: under 5 ms.
void OpenDialog(benchmark::State& state) {
  const WideScreen screen;
  Engine engine;
  for (auto _ : state) {
    game::PanelBase& panel = game::Open<PanelWide>();
    engine.Step();
    state.PauseTiming();
    panel.CloseImmediate();
    engine.Step();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenDialog)->Unit(benchmark::kMillisecond);

/// The same dialog while nobody touches it: it takes nothing from the heap.
void StillDialog(benchmark::State& state) {
  const WideScreen screen;
  Engine engine;
  game::Open<PanelWide>();
  engine.Step(0.025, 20);
  const long before = allocations;
  for (auto _ : state) engine.Step();
  state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(StillDialog)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"MakeSkin", "ratio", 5},
    {"OpenDialog", Limit::Milliseconds{5}},
    {"StillDialog", "allocations", 0},
};

}  // namespace
}  // namespace engine
