#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Limits.h"
#include "Surroundings.h"
#include "battle/field/AniOnce.h"
#include "battle/field/Battlefield2D.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/practice/PracticeFight.h"
#include "battle/screens/ground/BattlefieldGround.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"
#include "features/campaign/model/StageInfo.h"
#include "support/InSources.h"
#include "support/LineUps.h"

// The fight with the world's own generals. Drawn frames go to a real window, and count the
// processor time of the main thread with the driver's share of it.
namespace game {
namespace {

constexpr int kFramesASecond = 40, kQuality = 10;

double SecondsOfThisThread() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

/// An engine with the world's tables.
struct BattleBench {
  explicit BattleBench(bool drawn = false) : surroundings(drawn) {
    Resources::SetFolder(InSources("assets"));
    Battlefield2D::AddTypes(game.Types());
    Random().Seed(1);
  }
  ~BattleBench() { game.End(); }

  Ref<Object> Hud() { return Skin::Make("Game/Player/Battlefield/Battlefield2D", game.UiRoot()); }

  /// Returns a battle that has just begun.
  std::unique_ptr<PracticeFight> Begin(const ProtocolBuf::Warcorpsinfo_Pb& lineUps,
                                       Ref<Object> hud = {}, const StageInfo* stage = nullptr) {
    auto battle = std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1);
    battle->type = stage ? PlayerType::PveNormal : PlayerType::SportAttack;
    battle->pveStageInfo = stage;
    auto fight = std::make_unique<PracticeFight>(battle, ReplyWith(lineUps), hud);
    auto* ground = hud ? &fight->field().GroundNode().Attach<BattlefieldGround>() : nullptr;
    if (ground) ground->Init(1);
    while (!fight->HasBegun()) game.Step();
    if (ground) ground->StartFight(fight->battle());
    return fight;
  }

  Surroundings surroundings;
  Engine game;
};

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

/// The longest drawn frame of a chapter's gate, on a client that has shown nothing yet; the later
/// waves are loaded meanwhile. Below 25 ms.
void BattleLongestFrame(benchmark::State& state) {
  for (auto _ : state) {
    BattleBench bench(true);
    const auto fight =
        bench.Begin(Tireless({43, 42, 17, 46, 41}, {}), bench.Hud(), Find<StageInfo>(10106));
    double longest = 0;
    while (!fight->Outcome()) {
      const double start = SecondsOfThisThread();
      bench.game.Step();
      longest = std::max(longest, SecondsOfThisThread() - start);
    }
    state.SetIterationTime(longest);
  }
}
BENCHMARK(BattleLongestFrame)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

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
  BattleBench bench(true);
  const auto fight =
      bench.Begin(Tireless({43, 42, 17, 46, 41, 44}, {52, 61, 62, 18, 63, 45}), bench.Hud());
  fight->Advance(8);
  BattlePool& pool = fight->field().pool;
  for (size_t made = 0; auto _ : state) {
    for (; pool.LentCount() < kEffects; ++made) {
      const Vector3 place(fight->field().view.left() + 1 + float(made % 10), 1, 7);
      pool.BorrowEffect(kShapes[made % std::size(kShapes)], place).Attach<AniOnce>(0.5f);
    }
    bench.game.Step();
  }
}
BENCHMARK(BattleFrameDrawn)->Unit(benchmark::kMillisecond)->Iterations(10 * kFramesASecond);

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

const Limits limits{
    {"BattleLongestFrame", Limit::Milliseconds{25}},
    {"BattleMinuteUnseen", Limit::Milliseconds{150}},
    {"BattleFrameDrawn", Limit::Milliseconds{3}},
    {"BattleWalking", "allocations", 0},
};

}  // namespace
}  // namespace game
