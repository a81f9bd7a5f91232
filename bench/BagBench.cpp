/*
 * Measures how long a bag takes to absorb a change that updates 500 records, adds 500 and removes
 * 500 others. Two changes are built once and applied in turn, each removing what the other added,
 * so the number of records stays level. They go to a plain vector with a map, to the model alone,
 * and to the model behind an open screen.
 */
#include <benchmark/benchmark.h>

#include "Limits.h"
#include "Surroundings.h"
#include "app/session/Session.h"
#include "app/tools/Effects.h"
#include "net/messages/Common.pb.h"
#include "player/PlayerScreens.h"
#include "player/bag/PropCell.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/Components.h"
#include "ui/SceneMgr.h"

// A change of the bag that names 1000 records, beside plain containers doing the same work.
namespace game {
namespace {

using ProtocolBuf::Resupstorageitem_Pb;
using ProtocolBuf::Storageitem;

constexpr int kHalf = 500;
constexpr int kItems[] = {301, 302, 303, 304, 310, 402, 403, 409};

/// 500 new counts and 500 new records; as many others go.
Resupstorageitem_Pb Change(int count, int firstNew, int firstGone) {
  Resupstorageitem_Pb change;
  change.set_is_new(0);
  for (int i = 0; i < 2 * kHalf; ++i) {
    Storageitem& item = *change.add_storageitem();
    // With firstNew at 1000 this gives the ids 0 to 499, then 1000 to 1499, as i = 500 yields
    // 1000.
    item.set_id(i < kHalf ? i : firstNew + i - kHalf);
    item.set_item_id(kItems[i % std::size(kItems)]);
    item.set_item_type(int(ItemType::Prop));
    item.set_item_num(count);
  }
  for (int i = 0; i < kHalf; ++i) change.add_del(firstGone + i);
  return change;
}
// The counts 1 and 2 differ, so the shared records get a new value whenever the changes alternate.
const Resupstorageitem_Pb kChanges[] = {Change(1, 1000, 2000), Change(2, 2000, 1000)};

void MergeBagBare(benchmark::State& state) {
  std::vector<std::shared_ptr<Storageitem>> records;
  std::unordered_map<int, std::shared_ptr<Storageitem>> byId;
  size_t turn = 0;
  for (auto _ : state) {
    const Resupstorageitem_Pb& change = kChanges[++turn % 2];
    for (const Storageitem& item : change.storageitem()) {
      auto& held = byId[item.id()];
      if (held) {
        held->set_item_num(item.item_num());
      } else {
        held = std::make_shared<Storageitem>(item);
        records.push_back(held);
      }
    }
    for (const int id : change.del()) byId.erase(id);
    // The map has to lose the ids first, because the sweep keeps whatever it still holds. One pass
    // over the records serves all 500 removals.
    std::erase_if(records, [&](const auto& record) { return !byId.contains(record->id()); });
  }
}

void MergeBag(benchmark::State& state) {
  Engine engine;
  PropWarehouseModel bag;
  size_t turn = 0;
  for (auto _ : state) bag.Merge(kChanges[++turn % 2]);
}

/// The same change while the warehouse is open, up to the next picture.
void RefreshWarehouse(benchmark::State& state) {
  const Surroundings surroundings;
  Engine engine;
  AddAppTypes(engine.Types());
  AddUiTypes(engine.Types());
  AddPlayerScreens(Screens::All());
  // The loop begins with kChanges[1], so merging kChanges[0] beforehand makes the first measured
  // turn a full swap too.
  GetModel<PropWarehouseModel>().Merge(kChanges[0]);
  SwitchTo(SceneType::SceneWarehouse);
  engine.Step();
  size_t turn = 0;
  for (auto _ : state) {
    auto& bag = GetModel<PropWarehouseModel>();
    bag.Merge(kChanges[++turn % 2]);
    bag.UpdateFinish.Raise();
    engine.Step();
  }
  const auto cells = engine.UiRoot().Below<PropCell>();
  state.counters["cells in sight"] = double(cells.size());
}

BENCHMARK(MergeBagBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(MergeBag)->Unit(benchmark::kMicrosecond);
BENCHMARK(RefreshWarehouse)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"MergeBag", 6, "MergeBagBare"},
    {"RefreshWarehouse", Limit::Milliseconds{1}},
};

}  // namespace
}  // namespace game
