#include <benchmark/benchmark.h>
#include <malloc.h>

#include <pugixml.hpp>

#include "Limits.h"
#include "app/assets/AssetMgr.h"
#include "app/tables/Tables.h"
#include "app/time/Timer.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace game {
namespace {

constexpr int kRows = 10'000, kLookups = 100'000;

struct GoodsInfo {
  static constexpr TableSpec spec{.name = "goods", .key = "id", .cacheAll = true};
  int id = 0, price = 0, limit = 0;
  float share = 0;
  std::string name, desc;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("price", price);
    row("share", share);
    row.Optional("limit", limit);
  }
};

const std::string& Document() {
  static const std::string text = [] {
    std::string rows = "<?xml version=\"1.0\"?>\n<goods>\n";
    for (int i = 1; i <= kRows; ++i) {
      const std::string id = std::to_string(i);
      rows += "  <item><id>" + id + "</id><name>长枪" + id +
              "</name><desc>重八十二斤，冷艳锯</desc><price>" + std::to_string(i * 10) +
              "</price><share>0.35</share><limit>5</limit></item>\n";
    }
    return rows + "</goods>\n";
  }();
  return text;
}

/// A running engine with the table in its bundle.
struct Shop {
  Shop() {
    Folders::SetData("/tmp/tables-bench");
    if (!Files::Write(Folders::Bundles() + "/DB.assetbundle",
                      Archive::Pack({{"goods.xml", Document()}}))) {
      std::abort();
    }
  }
  ~Shop() { Files::DeleteFolder("/tmp/tables-bench"); }
  Engine engine;
};

/// Keeps memory once it was asked for, or each turn would measure the system's way of giving it.
void KeepMemory() {
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
}

void BareParse(benchmark::State& state) {
  KeepMemory();
  Shop shop;
  for (auto _ : state) {
    const auto asset = Service<AssetMgr>().LoadAsset(DB, "goods");
    pugi::xml_document document;
    const std::string& text = asset->Text();
    if (!document.load_buffer(text.data(), text.size())) std::abort();
    Service<AssetMgr>().ClearCache();
  }
}
BENCHMARK(BareParse)->Unit(benchmark::kMillisecond);

/// Yardstick: at most twice `BareParse`.
void LoadTable(benchmark::State& state) {
  KeepMemory();
  Shop shop;
  for (auto _ : state) {
    auto table = std::make_unique<InfoTable<GoodsInfo>>();
    if (table->All().size() != kRows) std::abort();
    Service<AssetMgr>().ClearCache();
    state.PauseTiming();  // a real one stays for as long as the client runs
    table.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(LoadTable)->Unit(benchmark::kMillisecond);

void BareLookups(benchmark::State& state) {
  std::unordered_map<int, const GoodsInfo*> rows;
  std::deque<GoodsInfo> all(kRows);
  for (int i = 0; i < kRows; ++i) rows[i + 1] = &all[size_t(i)];
  for (auto _ : state) {
    for (int i = 0; i < kLookups; ++i) {
      benchmark::DoNotOptimize(rows.find(i * 7919 % kRows + 1)->second);
    }
  }
}
BENCHMARK(BareLookups)->Unit(benchmark::kMicrosecond);

/// Yardstick: at most three times `BareLookups`.
void TableLookups(benchmark::State& state) {
  Shop shop;
  for (auto _ : state) {
    for (int i = 0; i < kLookups; ++i) {
      benchmark::DoNotOptimize(Find<GoodsInfo>(i * 7919 % kRows + 1));
    }
  }
}
BENCHMARK(TableLookups)->Unit(benchmark::kMicrosecond);

/// Yardstick: under 0.1 ms a frame.
void ThousandTimers(benchmark::State& state) {
  Engine engine;
  std::vector<std::unique_ptr<Timer>> timers;
  for (int i = 0; i < 1000; ++i) {
    timers.push_back(std::make_unique<Timer>(1 + i * 0.001, 0));
    timers.back()->Play(0);
  }
  for (auto _ : state) engine.Step(0.025);
}
BENCHMARK(ThousandTimers)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"LoadTable", 2, "BareParse"},
    {"TableLookups", 3, "BareLookups"},
    {"ThousandTimers", Limit::Milliseconds{0.1}},
};

}  // namespace
}  // namespace game
