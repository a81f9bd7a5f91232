#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Limits.h"
#include "Surroundings.h"
#include "client/Components.h"
#include "features/star_mansion/field/BattlefieldLot.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"
#include "features/star_mansion/model/StarTables.h"

namespace game {
namespace {

/// An hour of game time before the star boss, unseen, in which six bosses fall. It may leave no
/// more than the pool needs for blows that coincide.
void StarBossForAnHour(benchmark::State& state) {
  const Surroundings surroundings;
  Engine engine;
  AddComponents(engine.Types());
  const auto npcOf = [](int boss) { return Find<StarSoulBossInfo>(boss)->npc_id; };
  const auto data = std::make_shared<PlayerLotData>(PlayerLotData::kStarField);
  data->attIds = {45, 46, 43, 42, 63};
  data->bossId = npcOf(1);
  BattlefieldLot& field = BattlefieldLot::Make(data);
  const auto pass = [&](double seconds) {
    for (const double end = Time().GameTime() + seconds; Time().GameTime() < end;) engine.Step();
  };
  const auto meetTwoBosses = [&](double secondsEach) {
    for (const int boss : {2, 1}) {
      field.BossDie();
      data->bossId = npcOf(boss);
      field.PrepareNext();
      pass(secondsEach);
    }
  };
  field.Prepare();
  pass(10);
  if (!field.bf3D) return state.SkipWithError("the fight did not begin");
  meetTwoBosses(150);

  Owner listener;
  int blows = 0;
  for (const Ref<PersonLot>& general : field.bf3D->attackers) {
    listener.On(general->PersonEvent.AttackEnd, [&] { ++blows; });
  }
  const auto objects = double(engine.ObjectCount()), components = double(engine.ComponentCount());
  const auto heap = double(mallinfo2().uordblks);
  for (auto _ : state) {
    for (int round = 0; round < 3; ++round) meetTwoBosses(600);
  }
  state.counters["bytes grown"] = double(mallinfo2().uordblks) - heap;
  state.counters["more objects"] = double(engine.ObjectCount()) - objects;
  state.counters["more components"] = double(engine.ComponentCount()) - components;
  state.counters["blows"] = blows;
  if (blows < 3600) state.SkipWithError("the generals did not fight for the whole hour");
  engine.End();
}
BENCHMARK(StarBossForAnHour)->Unit(benchmark::kMillisecond)->Iterations(1);

const Limits limits{
    {"StarBossForAnHour", "more objects", 50},
    {"StarBossForAnHour", "bytes grown", 512 * 1024},
};

}  // namespace
}  // namespace game
