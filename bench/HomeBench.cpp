#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Limits.h"
#include "Surroundings.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "client/AllScreens.h"
#include "client/Components.h"
#include "player/model/UserModel.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

/// The hall of a veteran with five generals and the hen, while he does nothing. A drawn frame may
/// take one millisecond, and nothing from the heap.
void HomeAtRest(benchmark::State& state) {
  const Surroundings surroundings(true);
  Engine engine;
  AddComponents(engine.Types());
  AddScreens(Screens::All());
  GetModel<UserModel>().lv = 60;
  GetModel<UserModel>().dayRewards = 1;
  const std::vector<int> generals{41, 42, 43, 44, 45};
  for (const int id : generals) {
    GetModel<CardLibraryModel>().AddCard({CardModel::Make({.id = id, .cardid = id * 1000 + 12})});
  }
  const auto lineUp = std::make_shared<CorpsModel>(CorpsType::PVE, 1);
  GetModel<CorpsListModel>().AddCorpsModel(lineUp);
  lineUp->SetCorpsMember(generals);
  SwitchTo(SceneType::SceneHome);
  constexpr int kFramesToSettle = 800;  // until as many petals fall as vanish
  for (int i = 0; i < kFramesToSettle; ++i) {
    engine.Step();
    Service<Window>().WaitUntilDrawn();
  }

  const long before = allocations;
  Surroundings::MeasureFrames(state);
  const long made = allocations - before;
  state.counters["allocations"] = double(made);
}
BENCHMARK(HomeAtRest)->Unit(benchmark::kMicrosecond)->Iterations(400);

const Limits limits{{"HomeAtRest", Limit::Milliseconds{1}}, {"HomeAtRest", "allocations", 0}};

}  // namespace
}  // namespace game
