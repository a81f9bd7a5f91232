#include <benchmark/benchmark.h>

#include "engine/objects/Engine.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropWarehouseModel.h"

// A change of the bag that names 1000 records, beside plain containers doing the same work.
namespace game {
namespace {

using ProtocolBuf::Resupstorageitem_Pb;
using ProtocolBuf::Storageitem;

constexpr int kHalf = 500;

/// 500 new counts and 500 new records; as many others go.
Resupstorageitem_Pb Change(int count, int firstNew, int firstGone) {
  Resupstorageitem_Pb change;
  change.set_is_new(0);
  for (int i = 0; i < 2 * kHalf; ++i) {
    Storageitem& item = *change.add_storageitem();
    item.set_id(i < kHalf ? i : firstNew + i - kHalf);
    item.set_item_id(300 + i);
    item.set_item_type(int(ItemType::Prop));
    item.set_item_num(count);
  }
  for (int i = 0; i < kHalf; ++i) change.add_del(firstGone + i);
  return change;
}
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
    std::erase_if(records, [&](const auto& record) { return !byId.contains(record->id()); });
  }
}

void MergeBag(benchmark::State& state) {
  Engine engine;
  PropWarehouseModel bag;
  size_t turn = 0;
  for (auto _ : state) bag.Merge(kChanges[++turn % 2]);
}

BENCHMARK(MergeBagBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(MergeBag)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
