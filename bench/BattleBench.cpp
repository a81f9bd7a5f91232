#include "BattleBench.h"

#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "battle/field/AniOnce.h"

// The fight with the world's own generals. "Drawn" is all our own work up to the lists of
// triangles; what the graphics driver then does with them is measured in DrawingBench.
namespace game {
namespace {

constexpr int kFramesASecond = 40, kQuality = 10;
using Stopwatch = std::chrono::steady_clock;

/// Line-ups of whom nobody falls within a minute.
ProtocolBuf::Warcorpsinfo_Pb Tireless(const std::vector<int>& ours,
                                      const std::vector<int>& theirs) {
  auto lineUps = LineUpsOf(ours, theirs, kQuality);
  for (auto* side : {lineUps.mutable_atkinfo()->mutable_generalinfo_pb(),
                     lineUps.mutable_dfdinfo()->mutable_generalinfo_pb()}) {
    for (auto& record : *side) {
      record.set_max_red(record.max_red() * 100);
      record.set_red(record.max_red());
    }
  }
  return lineUps;
}

/// A minute of five against five, unseen: at most 150 ms.
void BattleMinuteUnseen(benchmark::State& state) {
  BattleBench bench;
  const auto lineUps = Tireless({43, 42, 17, 46, 41}, {52, 61, 62, 18, 63});
  for (auto _ : state) {
    state.PauseTiming();
    const auto fight = bench.Begin(lineUps);
    state.ResumeTiming();
    fight->Advance(60);
    if (fight->Outcome()) state.SkipWithError("the fight did not last a minute");
  }
}
BENCHMARK(BattleMinuteUnseen)->Unit(benchmark::kMillisecond);

/// A drawn frame of twelve fighting units with twenty effects at least: at most 3 ms.
void BattleFrameDrawn(benchmark::State& state) {
  constexpr int kEffects = 20;
  constexpr const char* kShapes[] = {"Ring/Frost", "Burst/Steel", "Slash/Steel", "Flame/Fire"};
  BattleBench bench;
  const auto fight =
      bench.Begin(Tireless({43, 42, 17, 46, 41, 44}, {52, 61, 62, 18, 63, 45}), bench.Hud());
  fight->Advance(8);
  BattlePool& pool = fight->field().pool;
  for (size_t made = 0; auto _ : state) {
    for (; pool.LentCount() < kEffects; ++made) {
      const Vector3 place(fight->field().view.left() + 1 + float(made % 10), 1, 7);
      pool.BorrowEffect(kShapes[made % std::size(kShapes)], place).Attach<AniOnce>(0.5f);
    }
    bench.DrawnFrame();
  }
}
BENCHMARK(BattleFrameDrawn)->Unit(benchmark::kMillisecond)->Iterations(50 * kFramesASecond);

/// The longest drawn frame of a chapter's gate, on a client that has shown nothing yet; the later
/// waves are loaded meanwhile. Below 25 ms.
void BattleLongestFrame(benchmark::State& state) {
  for (auto _ : state) {
    BattleBench bench;
    const auto fight =
        bench.Begin(Tireless({43, 42, 17, 46, 41}, {}), bench.Hud(), Find<StageInfo>(10106));
    Stopwatch::duration longest{};
    while (!fight->Outcome()) {
      const auto start = Stopwatch::now();
      bench.DrawnFrame();
      longest = std::max(longest, Stopwatch::now() - start);
    }
    state.SetIterationTime(std::chrono::duration<double>(longest).count());
  }
}
BENCHMARK(BattleLongestFrame)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

/// Five walk while five wait: "allocations" must be 0.
void BattleWalking(benchmark::State& state) {
  BattleBench bench;
  PracticeFight fight;
  for (int i = 0; i < 5; ++i) {
    fight.Attacker({.x = float(-i), .acts = true, .moveSpeed = 0.01f});
    fight.Defender({.x = float(1000 + i)});
  }
  fight.Advance(1);
  const long before = allocations;
  for (auto _ : state) bench.game.Step();
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(BattleWalking)->Unit(benchmark::kMicrosecond)->Iterations(100 * kFramesASecond);

}  // namespace
}  // namespace game
