#include <benchmark/benchmark.h>

#include "Surroundings.h"
#include "client/Components.h"
#include "features/star_mansion/field/BattlefieldLot.h"
#include "features/star_mansion/model/StarTables.h"

namespace game {
namespace {

/// An hour of game time before the star boss, unseen. It may leave no more objects or components
/// than the pool needs for blows that coincide.
void StarBossForAnHour(benchmark::State& state) {
  const Surroundings surroundings;
  Engine engine;
  AddComponents(engine.Types());
  const auto data = std::make_shared<PlayerLotData>(PlayerLotData::kStarField);
  data->attIds = {45, 46, 43, 42, 63};
  data->bossId = StarSoulBossInfoList::GetStarSoulBossInfoById(1)->npc_id;
  BattlefieldLot::Make(data).Prepare();
  const auto pass = [&](double seconds) {
    for (const double end = Time().GameTime() + seconds; Time().GameTime() < end;) engine.Step();
  };
  pass(300);

  const auto objects = double(engine.ObjectCount()), components = double(engine.ComponentCount());
  for (auto _ : state) pass(3600);
  state.counters["more objects"] = double(engine.ObjectCount()) - objects;
  state.counters["more components"] = double(engine.ComponentCount()) - components;
}
BENCHMARK(StarBossForAnHour)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace game
