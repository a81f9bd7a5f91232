#include <benchmark/benchmark.h>

#include "Limits.h"
#include "Surroundings.h"
#include "app/tools/Effects.h"
#include "features/equipment/pieces/PanelNewEquipLib.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "ui/Components.h"

// The library of 1000 pieces, beside a plain sort of as many records.
namespace game {
namespace {

constexpr int kOwnedPieces = 1000, kKindsOfPiece = 16;

void SortPiecesBare(benchmark::State& state) {
  std::vector<std::array<int, 4>> keys;
  for (int i = 0; i < kOwnedPieces; ++i) keys.push_back({i * 7 % kKindsOfPiece, i % 4, 0, i});
  for (auto _ : state) {
    auto sorted = keys;
    std::ranges::sort(sorted);
    benchmark::DoNotOptimize(sorted);
  }
}

/// Sorting, grouping and the first picture of a library that was closed: one frame has 25 ms.
void OpenEquipmentLibrary(benchmark::State& state) {
  const Surroundings surroundings;
  Engine engine;
  AddAppTypes(engine.Types());
  AddUiTypes(engine.Types());
  Resupnewequipitem_Pb owned;
  for (int i = 0; i < kOwnedPieces; ++i) {
    Newequipitem& piece = *owned.add_newequipitem();
    piece.set_id(i + 1);
    piece.set_e_id(1001 + i * 7 % kKindsOfPiece);
  }
  GetModel<CardNEquipModel>().Merge(owned);
  for (auto _ : state) {
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelNewEquipLib);
    Open<PanelNewEquipLib>();
    engine.Step();
  }
  state.counters["pieces in sight"] = double(engine.UiRoot().Below<ItemNEquip>().size());
}

BENCHMARK(SortPiecesBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(OpenEquipmentLibrary)->Unit(benchmark::kMicrosecond);

const Limits limits{{"OpenEquipmentLibrary", Limit::Milliseconds{5}}};

}  // namespace
}  // namespace game
